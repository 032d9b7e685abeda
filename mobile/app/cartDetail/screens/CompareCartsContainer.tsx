/*
 * Reads the latest details of the carts, puts them in a fixed order and shows them in a table from
 * which one cart can be opened. The screen closes itself in two cases: after another ZIP code has
 * been saved, and when the answer holds no carts.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShoppingCartEdge } from '../../carts/catalog/cartsCatalog';
import { useLatestCartsDetails } from '../../carts/catalog/useCarts';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { IconButton } from '../../components/buttons/IconButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useWhen } from '../../components/hooks/useWhen';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { byId } from '../compareCarts';
import { CartsTable } from '../components/CartsTable';

/** Compares the prices of the shopping list at the stores nearby. */
export default function CompareCartsContainer({
  navigation,
  route,
}: ScreenProps<'CompareCartsContainer'>) {
  const cartsQuery = useLatestCartsDetails();
  const { data } = cartsQuery;
  const { zipCode, openEnterZIPCode } = useEnterZip({
    skipOpenCart: true,
    zipSavedCallback: () => closeScreen(route),
  });
  // `toSorted` returns a copy, so the array owned by the query isn't reordered. The memo keeps the
  // same array between renders until the data changes.
  const carts = useMemo(() => data?.shoppingCarts.edges.toSorted(byId), [data]);

  // False while `carts` is still undefined, so an unfinished reading isn't mistaken for an area
  // without carts. For an empty answer, the render below shows the spinner until the screen has
  // closed.
  const hasNone = carts?.length === 0;
  useWhen(hasNone, () => {
    ToastService.showToast('There are no available carts for this area.');
    closeScreen(route);
  });

  // A store without an image has null here, which becomes undefined to fit the optional route
  // parameter.
  const openCart = ({ node }: ShoppingCartEdge) =>
    navigation.navigate('CartContainer', {
      cartId: node.id,
      storeImageLink: node.store.imageLink ?? undefined,
      hideTabNav: true,
    });

  return (
    <View style={styles.screen}>
      <SimpleHeader
        right={
          <IconButton
            color={THEME_GREEN}
            label="Change ZIP code"
            name="map-marker"
            onPress={openEnterZIPCode}
            size={24}
          />
        }
        title="Shopping Carts"
      />
      <Text style={styles.place}>{`Shopping in ${zipCode ?? ''}`}</Text>
      <WhenKnown query={cartsQuery}>
        {() =>
          carts?.length ? (
            <CartsTable carts={carts} goBack={navigation.goBack} onOpenCart={openCart} />
          ) : (
            <Loading />
          )
        }
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  place: { ...TEXTS.detail, paddingBottom: 10, textAlign: 'center' },
});
