/*
 * Turns the route parameters into a product search, and a change of store into a new route.
 */
import type { ScreenProps } from '../../core/navigation/routeParams';
import { StoreProductSearch } from '../../storeSearch/components/StoreProductSearch';

/** Searches the products of a cart's store, and adds them to the cart. */
export default function SearchStoreProductsContainer({
  navigation,
  route,
}: ScreenProps<'SearchStoreProductsContainer'>) {
  // The field takes the focus when no search text came along. Choosing a store replaces this
  // screen, so going back skips the former store.
  const { cartId, defaultStore, searchQuery } = route.params;
  return (
    <StoreProductSearch
      autoFocus={!searchQuery}
      cartId={cartId}
      isDefaultStore={defaultStore}
      onChooseStore={(store, searched) =>
        navigation.replace('SearchStoreProductsContainer', { ...store, searchQuery: searched })
      }
      searchQuery={searchQuery}
    />
  );
}
