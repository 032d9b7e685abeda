import { StyleSheet, Text, View } from 'react-native';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { CloseButton } from '../../components/buttons/CloseButton';
import { HeaderButton } from '../../components/buttons/HeaderButtons';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { ZipCodeLink } from '../../components/buttons/ZipCodeLink';
import { useWhen } from '../../components/hooks/useWhen';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { openSheet, useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { whyUnread } from '../../core/toast/failures';
import type { StoreConnectionEdge } from '../../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { connectionTo, isOwnStoreConnecton, shownStatusOf } from '../../retailers/connectionStatus';
import { ImportPurchasesOptionsModal } from '../../stores/components/ImportPurchasesOptionsModal';
import { StoreListInnerContainer } from '../../stores/components/StoreListInnerContainer';
import { ConnectToStoreModal } from './ConnectToStoreModal';
import { ImportingPurchasesModal } from './ImportingPurchasesModal';
import { ShoppingListSearchStoreModal } from './ShoppingListSearchStoreModal';

const BRINGS_PURCHASES = ['Verified', 'Checking'];
const NEEDS_RENEWAL = ['Waiting', 'Invalid', 'Not Connected'];

type HeaderProps = {
  zipCode?: string;
  onEnterZip: () => void;
  onSearch: () => void;
  onClose: () => void;
};

const Header = ({ zipCode, onEnterZip, onSearch, onClose }: HeaderProps) => (
  <View style={styles.header}>
    <Text accessibilityRole="header" style={styles.title}>
      Where did you shop?
    </Text>
    <HeaderButton
      icon={require('../../../assets/icons/search.png')}
      label="Search all stores"
      onPress={onSearch}
      size={25}
      style={styles.search}
    />
    <CloseButton onPress={onClose} style={styles.close} />
    <Explanation>
      Select the store and then choose how you want to import the purchases to your Pantry
    </Explanation>
    {!!zipCode && (
      <View style={styles.place}>
        <Text style={styles.near}>Searching near</Text>
        <ZipCodeLink onPress={onEnterZip} zipCode={zipCode} />
      </View>
    )}
  </View>
);

type Props = {
  /**
   * The store to which the household has transferred a cart. If it is known, the next sheet opens
   * at once.
   */
  storeId?: string;
};

/**
 * Asks where the household has shopped. A connected store's purchases are imported automatically.
 */
export function ShoppingListStoreListModal({ storeId }: Props) {
  const { closeSheet: close, openSheet: open } = useSheet();
  const { usersStoreConnections, ...connections } = useStoreConnections();
  const enterZip = useEnterZip({ skipOpenCart: true, shoudlOpenZipInAdditionalModal: true });
  const { zipCode, zipQuery, isLocationLoading, loadingSaveZip, openEnterZIPCode } = enterZip;

  const onContinue = () => open(<ImportPurchasesOptionsModal />);
  const onConnectStore = (store: StoreNode) => open(<ConnectToStoreModal store={store} />);
  const onSelectDifferentStore = () =>
    open(<ShoppingListSearchStoreModal onBack={() => openSheet(<ShoppingListStoreListModal />)} />);

  const onOpenStoreConnection = (storeConnection: StoreConnectionEdge) => {
    const { store } = storeConnection.node;
    const status = shownStatusOf(storeConnection.node) ?? '';
    const sheetProps = { store, storeConnection };
    if (BRINGS_PURCHASES.includes(status)) open(<ImportingPurchasesModal {...sheetProps} />);
    // Only the housemate can renew theirs, but the user can connect an account of their own.
    else if (!isOwnStoreConnecton(storeConnection.node.id)) onConnectStore(store);
    else if (NEEDS_RENEWAL.includes(status)) open(<ConnectToStoreModal {...sheetProps} />);
    else onContinue();
  };

  const connection = connectionTo(usersStoreConnections?.edges ?? [], storeId);
  useWhen(!!connection, () => connection && onOpenStoreConnection(connection));

  // In a shop there may be no connection, and the items can be imported without a store.
  const unread = usersStoreConnections ? isLocationLoading && zipQuery : connections;
  const isNextSheetUnknown = !!storeId && !usersStoreConnections && !connections.error;

  if (connection || isNextSheetUnknown) {
    return (
      <BottomPanel onPressOutside={close} style={styles.panel}>
        <Loading />
      </BottomPanel>
    );
  }
  return (
    <BottomPanel onPressOutside={close} style={styles.panel}>
      <Header
        onClose={close}
        onEnterZip={openEnterZIPCode}
        onSearch={onSelectDifferentStore}
        zipCode={zipCode}
      />
      <View style={styles.stores}>
        {unread && !unread.error && <Loading />}
        {unread && !!unread.error && (
          <TryAgain onPress={unread.refetch} reason={whyUnread(unread.error)} />
        )}
        {!unread && !!zipCode && (
          <StoreListInnerContainer
            changeZip={openEnterZIPCode}
            loadingSaveZip={loadingSaveZip}
            onConnectStore={onConnectStore}
            onOpenStoreConnection={onOpenStoreConnection}
            onSearchStores={onSelectDifferentStore}
            showLinkAccount={false}
            showSections={false}
            zipCode={zipCode}
          />
        )}
        {!unread && !zipCode && (
          <View style={styles.noPlace}>
            <ThemeButton onPress={openEnterZIPCode} text="Enter your ZIP code" wide />
          </View>
        )}
      </View>
      <View style={styles.footer}>
        <ThemeButtonOutline
          onPress={onContinue}
          style={styles.continue}
          text="Continue without selecting a store"
        />
      </View>
    </BottomPanel>
  );
}
ShoppingListStoreListModal.displayName = 'ShoppingListStoreListModal';

const styles = StyleSheet.create({
  panel: { height: '90%' },
  header: { alignItems: 'center', gap: 8, paddingHorizontal: 20, paddingTop: 20 },
  title: { ...TEXTS.title, lineHeight: 24 },
  search: { left: 10, position: 'absolute', top: 10 },
  close: { position: 'absolute', right: 20, top: 20 },
  place: { alignItems: 'center', flexDirection: 'row', gap: 6, paddingVertical: 6 },
  near: TEXTS.small,
  stores: { flex: 1 },
  noPlace: { padding: 20, paddingTop: 40 },
  footer: { paddingBottom: 16, paddingHorizontal: 20, paddingTop: 10 },
  continue: { flexGrow: 0, minHeight: 50, marginTop: 0, width: '100%' },
});
