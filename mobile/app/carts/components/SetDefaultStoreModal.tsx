import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Keyboard, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ZipCodeLink } from '../../components/buttons/ZipCodeLink';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useWhen } from '../../components/hooks/useWhen';
import { CustomImage } from '../../components/pictures/CustomImage';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { closeModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { formatCity } from '../../core/utils/formatAddress';
import type { ShoppingCartEdge } from '../catalog/cartsCatalog';
import { useDefaultCart } from '../defaultCart';
import { preferStore } from '../preferStore';
import { useEnterZip } from './useEnterZip';

const StoreCard = ({
  cart,
  selected,
  onPress,
}: {
  cart: ShoppingCartEdge;
  selected: boolean;
  onPress: () => void;
}) => (
  <TouchableOpacity
    accessibilityRole="radio"
    aria-checked={selected}
    onPress={onPress}
    style={[styles.store, selected && styles.selected]}
  >
    <CustomImage
      accessibilityLabel={cart.node.store.name}
      resizeMode="contain"
      source={{ uri: cart.node.store.imageLink }}
      style={styles.logo}
    />
    <Text style={styles.select}>{selected ? 'CURRENT' : 'SELECT'}</Text>
  </TouchableOpacity>
);

const CurrentLocation = ({ cart, onPress }: { cart: ShoppingCartEdge; onPress: () => void }) => {
  const { storeLocation } = cart.node;
  return (
    <>
      <Text style={styles.heading}>YOU ARE SHOPPING AT</Text>
      <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.location}>
        <View style={styles.address}>
          <Text style={styles.locationName}>{storeLocation?.name ?? cart.node.store.name}</Text>
          {!!storeLocation && (
            <Text style={styles.addressLine}>
              {`${storeLocation.address ?? ''}\n${formatCity(storeLocation)}`.trim()}
            </Text>
          )}
        </View>
        <View style={styles.change}>
          <FontAwesome color={THEME_GREEN} name="map-marker" size={24} />
          <Text style={styles.select}>LOCATION</Text>
        </View>
      </TouchableOpacity>
    </>
  );
};

type AvailableStoresProps = {
  carts: readonly ShoppingCartEdge[];
  currentStoreId?: string;
  zipCode?: string;
  onChangeZip: () => void;
  onChoose: (cart: ShoppingCartEdge) => void;
};

/** The stores near the ZIP code, with the current one first. */
function AvailableStores(props: AvailableStoresProps) {
  const { carts, currentStoreId, zipCode, onChangeZip, onChoose } = props;
  const isCurrent = ({ node }: ShoppingCartEdge) => node.store.id === currentStoreId;
  return (
    <>
      <View style={styles.header}>
        <Text style={styles.headingText}>AVAILABLE STORES</Text>
        <ZipCodeLink onPress={onChangeZip} zipCode={zipCode} />
      </View>
      {carts.length === 0 ? (
        <Text style={styles.none}>
          There are no available stores for {zipCode ?? 'this location'}
        </Text>
      ) : (
        <ScrollView
          accessibilityRole="radiogroup"
          contentContainerStyle={styles.stores}
          horizontal
          showsHorizontalScrollIndicator={false}
        >
          {[...carts.filter(isCurrent), ...carts.filter(cart => !isCurrent(cart))].map(cart => (
            <StoreCard
              cart={cart}
              key={cart.node.id}
              onPress={() => onChoose(cart)}
              selected={isCurrent(cart)}
            />
          ))}
        </ScrollView>
      )}
    </>
  );
}

type Props = {
  /** Called after the choice, instead of opening the store's product search. */
  customNav?: (choice: { cartId: string; storeId: string; defaultStore: true }) => void;
  /** Called when the user leaves. Without it, a screen that can't do without a store closes. */
  onCancel?: () => void;
  /** Selects no store when the user leaves without a choice. */
  noAutoSelect?: boolean;
  /** Asks for the ZIP code first. */
  promptZip?: boolean;
};

/** Asks the user where they want to shop. */
export function SetDefaultStoreModal({
  customNav = choice => NavigationService.navigate('SearchStoreProductsContainer', choice),
  onCancel,
  noAutoSelect,
  promptZip,
}: Props) {
  const dispatch = useDispatch();
  const { defaultCart, shoppingCartsQuery } = useDefaultCart();
  const enterZip = useEnterZip({
    skipOpenCart: true,
    // This question stays open below, because the screen waits for its answer.
    shoudlOpenZipInAdditionalModal: true,
  });
  const { zipCode, loadingSaveZip, openEnterZIPCode } = enterZip;
  const carts = shoppingCartsQuery.data?.shoppingCarts.edges;
  const { closeSheet: close } = useSheet();

  useOnMount(() => {
    if (promptZip) openEnterZIPCode();
    else Keyboard.dismiss();
  });

  const hasFailed = !carts && !!shoppingCartsQuery.error;
  useWhen(hasFailed, () => {
    close();
    ToastService.showNetworkErrorToast();
  });

  const choose = ({ node }: ShoppingCartEdge) => {
    customNav({ cartId: node.id, storeId: node.store.id, defaultStore: true });
    preferStore(node.store.id);
    close();
  };

  const leave = () => {
    onCancel?.();
    close();
    if (noAutoSelect) return;
    // Whoever makes no choice keeps the store that a housemate may have chosen meanwhile.
    const kept = defaultCart ?? carts?.[0];
    if (kept) return choose(kept);
    if (!onCancel) NavigationService.goBack();
    if (isZipMissing) return;
    ToastService.showToastInModal('No stores are available in your area, try another zipcode');
  };

  // Only a ZIP code tells which stores there are to choose from.
  const isZipMissing = !enterZip.isLocationLoading && !zipCode;
  const leaveWithoutZip = useLatestCallback(leave);
  useWhen(isZipMissing, () =>
    enterZip.openEnterZIPCodeWithOptions(false, { onCancel: leaveWithoutZip }),
  );

  const openLocations = (cart: ShoppingCartEdge) => {
    NavigationService.navigate('ChangeCartLocationContainer', { cartId: cart.node.id });
    dispatch(closeModal());
  };

  return (
    <BottomPanel onPressOutside={leave} scrolls>
      <SheetTitle style={styles.title}>Where do you want to shop?</SheetTitle>
      <Explanation style={styles.explanation}>
        Select the store and location you want to see search results for by default.
      </Explanation>
      {!carts || loadingSaveZip || isZipMissing ? (
        <View style={styles.loading}>
          <Loading />
        </View>
      ) : (
        <>
          {defaultCart && (
            <CurrentLocation cart={defaultCart} onPress={() => openLocations(defaultCart)} />
          )}
          <AvailableStores
            carts={carts}
            currentStoreId={defaultCart?.node.store.id}
            onChangeZip={openEnterZIPCode}
            onChoose={cart => (cart === defaultCart ? close() : choose(cart))}
            zipCode={zipCode}
          />
        </>
      )}
    </BottomPanel>
  );
}
SetDefaultStoreModal.displayName = 'SetDefaultStoreModal';

const styles = StyleSheet.create({
  title: { borderBottomWidth: 0, paddingBottom: 6 },
  explanation: { alignSelf: 'center', marginBottom: 14, paddingHorizontal: 20 },
  loading: { height: 190 },
  heading: { ...TEXTS.group, paddingHorizontal: 20 },
  location: { ...LINED_ROW, gap: 15, marginBottom: 14, paddingHorizontal: 20, paddingVertical: 10 },
  address: { flex: 1, gap: 2 },
  locationName: TEXTS.name,
  addressLine: { ...TEXTS.note, lineHeight: 19 },
  change: { alignItems: 'center', gap: 3 },
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
  },
  headingText: TEXTS.group,
  none: { ...TEXTS.note, padding: 20 },
  stores: { gap: 10, paddingBottom: 24, paddingHorizontal: 20, paddingTop: 10 },
  store: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 2,
    gap: 10,
    minHeight: 96,
    justifyContent: 'center',
    minWidth: 112,
  },
  selected: { borderColor: THEME_GREEN, borderWidth: 3 },
  logo: { height: 36, width: 80 },
  select: TEXTS.action,
});
