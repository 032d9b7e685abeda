import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useCarts } from '../../carts/catalog/useCarts';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { IconButton } from '../../components/buttons/IconButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CustomImage } from '../../components/pictures/CustomImage';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { formatAddress } from '../../core/utils/formatAddress';
import { getDollars } from '../../core/utils/numbers';
import { pluralize } from '../../core/utils/units';
import type { StoreConnectionNode } from '../../retailers/catalog/storeConnectionsCatalog';
import {
  isOfHousemate,
  isOwnStoreConnecton,
  ownerOf,
  shownStatusOf,
} from '../../retailers/connectionStatus';
import { ConnectionStatusRow } from '../components/ConnectionStatusRow';
import { DetailRow } from '../components/DetailRow';
import { StoreImportSource } from '../components/StoreImportSource';
import { StoreStatus } from '../components/StoreStatus';
import { WhenConnected } from '../components/WhenConnected';

type Screen = ScreenProps<'StoreDetailsContainer'>;

const NEEDS_OWNER = ['Invalid', 'Error', 'Exception', 'Captcha Error', 'Not Connected'];

/** Tells a member whose account this is, and who can do something if it has stopped. */
function Housemate({ connection }: { connection: StoreConnectionNode }) {
  const name = ownerOf(connection);
  const hasStopped = NEEDS_OWNER.includes(shownStatusOf(connection) ?? '');
  return (
    <Text style={styles.owner}>
      {name}’s account
      {hasStopped && `. New purchases will arrive when ${name} has signed in again.`}
    </Text>
  );
}

function StoreDetails({ navigation, connection }: Screen & { connection: StoreConnectionNode }) {
  const carts = useCarts();
  const { onOpenCart } = useEnterZip();
  const { id: storeConnectionId, store, storeLocation, invoiceInfoPastMonth } = connection;
  const status = shownStatusOf(connection);
  const isReadOnly = isOfHousemate(connection);
  const cart = carts.data?.shoppingCarts.edges.find(({ node }) => node.store.id === store.id);
  const itemCount = cart?.node.shoppingcartitemSet.totalCount ?? 0;

  const chooseLocation = () =>
    navigation.navigate('StoreLocationListContainer', {
      store,
      storeConnectionId,
      storeLocation: storeLocation ?? undefined,
      skipConnecting: true,
      hideTabNav: true,
    });

  return (
    <View style={styles.screen}>
      <SimpleHeader
        right={
          !isReadOnly && (
            <IconButton
              color={TEXT_DARK}
              hitSlop={10}
              label="Connection settings"
              name="cog"
              onPress={() => navigation.navigate('StoreSettingsContainer', { storeConnectionId })}
              size={22}
            />
          )
        }
        title={store.name}
      />
      <ScrollView>
        <View style={styles.store}>
          <CustomImage
            accessibilityLabel={store.name}
            resizeMode="contain"
            source={{ uri: store.imageLink }}
            style={styles.logo}
          />
          <StoreStatus imapiBroken={store.imapiBroken} status={status} />
          {(status === 'Verified' || status === 'Checking') && <StoreImportSource store={store} />}
        </View>
        {!isOwnStoreConnecton(storeConnectionId) && <Housemate connection={connection} />}
        <ConnectionStatusRow connection={connection} isReadOnly={isReadOnly} />
        {store.locationsAvailable && (
          <DetailRow
            onPress={isReadOnly ? undefined : chooseLocation}
            subtitle={storeLocation ? formatAddress(storeLocation) : 'Tap to select'}
            title="Store Location"
          />
        )}
        {cart && (
          <DetailRow
            onPress={() => onOpenCart(cart)}
            subtitle={pluralize(itemCount, 'Item')}
            title="Shopping Cart"
          >
            {itemCount > 0 && (
              <Text style={styles.amount}>${(cart.node.totalPrice ?? 0).toFixed(2)}</Text>
            )}
          </DetailRow>
        )}
        <DetailRow
          // The user may have come from the list of all receipts, which stays below.
          onPress={() => navigation.push('InvoiceListContainer', { storeId: store.id })}
          subtitle={pluralize(invoiceInfoPastMonth?.invoiceCount ?? 0, 'Receipt')}
          title="Purchase History"
        >
          {!!invoiceInfoPastMonth?.totalCost && (
            <View style={styles.spent}>
              <Text style={styles.amount}>{getDollars(invoiceInfoPastMonth.totalCost)}</Text>
              <Text style={styles.period}>Last 30 days</Text>
            </View>
          )}
        </DetailRow>
      </ScrollView>
    </View>
  );
}

/** The household's account at one retailer. */
export default function StoreDetailsContainer(screen: Screen) {
  return (
    <WhenConnected id={screen.route.params.storeConnectionId}>
      {connection => <StoreDetails {...screen} connection={connection} />}
    </WhenConnected>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  store: { alignItems: 'center', gap: 18, padding: 20 },
  logo: { height: 80, width: 160 },
  owner: { ...TEXTS.note, paddingBottom: 20, paddingHorizontal: 20, textAlign: 'center' },
  amount: TEXTS.name,
  spent: { alignItems: 'flex-end', gap: 3 },
  period: TEXTS.detail,
});
