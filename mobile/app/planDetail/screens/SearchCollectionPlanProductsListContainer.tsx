import { StyleSheet, View } from 'react-native';
import { useCart } from '../../carts/catalog/useCarts';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { ADDING_TO } from '../../core/navigation/addingTo';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { PlanSelectedItemsBar } from '../../plans/components/PlanSelectedItemsBar';
import { CartLocationHeader } from '../../storeSearch/components/CartLocationHeader';
import { useCollectionProducts } from '../../stores/catalog/useStores';
import { PlanButtons } from '../components/OwnProductsLists';
import { ProductQuantityButtonsWithAvailableCartProductIds } from '../components/ProductQuantityButtonsWithAvailableCartProductIds';
import { SimplePlanProductsListContainer } from '../components/SimplePlanProductsListContainer';

/** Lists all products in one category of a store. */
export default function SearchCollectionPlanProductsListContainer({
  route,
}: ScreenProps<'SearchCollectionPlanProductsListContainer'>) {
  const { addingTo, cartId, storeSearchCollectionId, title } = route.params;
  const cart = useCart(cartId).data?.shoppingCart;
  const products = useCollectionProducts({ storeSearchCollectionId, cartId });
  return (
    <View style={styles.screen}>
      <SimpleHeader title={title} />
      {!!cart?.storeLocation && (
        <CartLocationHeader
          storeImageLink={cart.store.imageLink}
          storeLocationName={cart.storeLocation.name}
        />
      )}
      <View style={styles.content}>
        <SimplePlanProductsListContainer
          pages={products}
          renderQuantityButtons={product =>
            addingTo === ADDING_TO.CART ? (
              <ProductQuantityButtonsWithAvailableCartProductIds
                cartId={cartId}
                item={product}
                noFloat
                useQuantities
              />
            ) : (
              <PlanButtons product={product} />
            )
          }
        />
      </View>
      <PlanSelectedItemsBar kind="product" />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
});
