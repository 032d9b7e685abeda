import { useQuery } from '@apollo/client/react';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import type { ProductRoute } from '../../products/catalog/withProducts';
import {
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  PRODUCT_PRICES_QUERY,
  SHOPPING_LIST_PRODUCT_QUERY,
  SHOPPING_LIST_QUERY,
  UNITS_QUERY,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from './shoppingListCatalog';

export const useShoppingList = () => ({ shoppingListQuery: useQuery(SHOPPING_LIST_QUERY) });
export const withShoppingListQueryCache = withHook(useShoppingList);

/** For signs that many screens draw: shows what others have fetched, and how much is still to buy. */
const useKnownShoppingList = () => {
  const shoppingListQuery = useQuery(SHOPPING_LIST_QUERY, { fetchPolicy: 'cache-only' });
  const items = shoppingListQuery.data?.shoppingList?.shoppinglistitemSet.edges ?? [];
  const toBuy = items.filter(({ node }) => node.onTheList && !node.completed);
  return { shoppingListQuery, remainingSlItemsCount: toBuy.length };
};
export type WithKnownShoppingList = ReturnType<typeof useKnownShoppingList>;
export const withShoppingListQueryCacheOnly = withHook(useKnownShoppingList);

const useShoppingListProduct = ({ route }: ProductRoute) => ({
  shoppingListProductQuery: useQuery(SHOPPING_LIST_PRODUCT_QUERY, {
    variables: { productId: Number(route.params.node.product.id) },
    fetchPolicy: 'network-only',
  }),
});
export type WithShoppingListProduct = ReturnType<typeof useShoppingListProduct>;
export const withShoppingListProductQuery = withHook(useShoppingListProduct);

const refetchList = () => [{ query: SHOPPING_LIST_QUERY }];

export const useAddProductsToShoppingList = () => ({
  addProductsToShoppingList: useSend(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, refetchList),
});
export type WithAddProductsToShoppingList = ReturnType<typeof useAddProductsToShoppingList>;
export const withAddProductsToShoppingListMutation = withHook(useAddProductsToShoppingList);

const useAddManualString = () => ({
  addManualStringShoppingListItem: useSend(
    ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
    refetchList,
  ),
});
export type WithAddManualStringToShoppingList = ReturnType<typeof useAddManualString>;
export const withAddManualStringToShoppingListMutation = withHook(useAddManualString);

const useEditItems = () => ({
  updateShoppingListItems: useSend(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, refetchList),
});
export type WithEditShoppingListItems = ReturnType<typeof useEditItems>;
export const withEditShoppingListItemsMutation = withHook(useEditItems);

export const useDeleteShoppingListItems = () => ({
  deleteShoppingListItems: useSend(DELETE_SHOPPING_LIST_ITEMS_MUTATION, refetchList),
});
export type WithDeleteShoppingListItems = ReturnType<typeof useDeleteShoppingListItems>;
export const withDeleteShoppingListItemsMutation = withHook(useDeleteShoppingListItems);

const useProductPrices = ({ product }: { product: { id: string } }) => ({
  productPricesQuery: useQuery(PRODUCT_PRICES_QUERY, {
    variables: { productId: Number(product.id) },
  }),
});
export type WithProductPrices = ReturnType<typeof useProductPrices>;
export const withProductPricesQuery = withHook(useProductPrices);

const useUnits = () => ({ unitsQuery: useQuery(UNITS_QUERY) });
export type WithUnits = ReturnType<typeof useUnits>;
export const withUnitsQuery = withHook(useUnits);
