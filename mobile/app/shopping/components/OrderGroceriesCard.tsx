import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useCarts } from '../../carts/catalog/useCarts';
import { CartStore } from '../../carts/components/CartStore';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { ZipCodeLink } from '../../components/buttons/ZipCodeLink';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useWhen } from '../../components/hooks/useWhen';
import { CustomImage } from '../../components/pictures/CustomImage';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { TryAgain } from '../../components/waiting/TryAgain';
import { joinQueries } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { whyUnread } from '../../core/toast/failures';
import { getImage } from '../../core/utils/images';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { isToBuy } from '../../shoppingList/listItems';
import { getShoppingState } from '../../shoppingList/shoppingState';
import { cardsOf } from '../storeCards';

const Title = () => (
  <Text accessibilityRole="header" style={styles.title}>
    Shopping Carts
  </Text>
);

const Strip = ({ children }: { children: ReactNode }) => (
  <ScrollView
    contentContainerStyle={styles.strip}
    horizontal
    showsHorizontalScrollIndicator={false}
  >
    {children}
  </ScrollView>
);

const Invitation = ({ onPress }: { onPress: () => void }) => (
  <Strip>
    <TouchableOpacity accessibilityRole="button" onPress={onPress}>
      <LinearGradient colors={['#1FF2A2', '#00CDB5']} style={[styles.invitation, styles.enterZip]}>
        <FontAwesome color="white" name="map-marker" size={22} />
        <Text style={styles.enterZipText}>{'ENTER\nZIP CODE'}</Text>
      </LinearGradient>
    </TouchableOpacity>
    {['Walmart', 'Kroger'].map(store => (
      <TouchableOpacity
        accessibilityRole="button"
        key={store}
        onPress={onPress}
        style={styles.invitation}
      >
        <CustomImage
          accessibilityLabel={store}
          resizeMode="contain"
          source={{ uri: getImage(`assets/stores/${store.toLowerCase()}.png`) }}
          style={styles.logo}
        />
        <Text style={styles.seePrices}>SEE PRICES</Text>
      </TouchableOpacity>
    ))}
  </Strip>
);

export const CartsPlaceholder = () => (
  <View style={styles.card}>
    <View style={styles.header}>
      <Title />
      <FadingPlaceholder style={styles.zipPlaceholder} />
    </View>
    <Strip>
      {[1, 2, 3].map(tile => (
        <FadingPlaceholder key={tile} style={styles.tilePlaceholder} />
      ))}
    </Strip>
  </View>
);

type Props = {
  slItems: readonly ShoppingListItemEdge[];
  defaultStoreId?: string;
};

/** Shows the price of the list at the stores nearby. A press opens the cart. */
export const OrderGroceriesCard = memo(function OrderGroceriesCard({
  slItems,
  defaultStoreId,
}: Props) {
  const carts = useCarts();
  const enterZip = useEnterZip({ skipOpenCart: true });
  const openCart = useLatestCallback(enterZip.onOpenCart);
  const { loadingCartIds } = useSelector(getShoppingState);
  const { zipCode, openEnterZIPCode, isLocationLoading, loadingSaveZip } = enterZip;
  const edges = carts.data?.shoppingCarts.edges ?? [];

  // The household's first ZIP code can arrive before the stores for it exist, so the carts are read
  // again at once.
  const [zipCodeRead, setZipCodeRead] = useState<string>();
  const areStoresMissing = !!carts.data && edges.length === 0 && !!zipCode;
  const isReadingStores = areStoresMissing && zipCodeRead !== zipCode;
  useWhen(isReadingStores, () =>
    carts
      .refetch()
      .catch(logError)
      .finally(() => setZipCodeRead(zipCode)),
  );

  const isUnknown = isLocationLoading || !carts.data;
  const { error, refetch } = joinQueries({ carts, zipCode: enterZip.zipQuery });
  if (isUnknown && error) {
    return (
      <View style={styles.card}>
        <View style={styles.header}>
          <Title />
        </View>
        <TryAgain onPress={refetch} reason={whyUnread(error)} />
      </View>
    );
  }
  if (isUnknown || loadingSaveZip || isReadingStores) return <CartsPlaceholder />;

  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <Title />
        {edges.length > 1 && (
          <TouchableOpacity
            accessibilityLabel="Compare carts"
            accessibilityRole="button"
            hitSlop={12}
            onPress={() =>
              NavigationService.navigate('CompareCartsContainer', { hideTabNav: true })
            }
          >
            <Text style={styles.compare}>COMPARE</Text>
          </TouchableOpacity>
        )}
        {!!zipCode && <ZipCodeLink onPress={openEnterZIPCode} zipCode={zipCode} />}
      </View>
      {!zipCode && <Invitation onPress={openEnterZIPCode} />}
      {!!zipCode && edges.length === 0 && (
        <Text style={styles.none}>There are no available stores for {zipCode}</Text>
      )}
      {!!zipCode && edges.length > 0 && (
        <Strip>
          {cardsOf(edges, slItems.filter(isToBuy), defaultStoreId).map(
            ({ cart, missing, isBeingBuilt }) => (
              <CartStore
                cart={cart}
                key={cart.node.id}
                loading={isBeingBuilt || !!loadingCartIds?.[cart.node.id]}
                missing={missing}
                onOpenCart={openCart}
                selected={cart.node.store.id === defaultStoreId}
              />
            ),
          )}
        </Strip>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  card: { gap: 12, paddingVertical: 16 },
  header: {
    alignItems: 'center',
    columnGap: 18,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
  },
  title: { ...TEXTS.title, flexGrow: 1 },
  compare: TEXTS.action,
  strip: { gap: 10, paddingHorizontal: 20 },
  none: { ...TEXTS.note, paddingHorizontal: 20 },
  invitation: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 2,
    gap: 8,
    minHeight: 100,
    justifyContent: 'center',
    minWidth: 124,
  },
  enterZip: { borderWidth: 0 },
  enterZipText: { ...TEXTS.onColor, textAlign: 'center' },
  logo: { height: 34, width: 84 },
  seePrices: TEXTS.action,
  zipPlaceholder: { borderRadius: 6, height: 16, width: 60 },
  tilePlaceholder: { borderRadius: 10, height: 124, width: 124 },
});
