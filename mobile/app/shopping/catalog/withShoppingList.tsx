import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { useSend } from '../../core/graphql/useSend';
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

export const useShoppingList = () => useQuery(SHOPPING_LIST_QUERY);

export type WithShoppingList = { shoppingListQuery: ReturnType<typeof useShoppingList> };

export function withShoppingListQueryCache<Props extends WithShoppingList>(
  Screen: ComponentType<Props>,
) {
  return function ShoppingListData(props: Omit<Props, keyof WithShoppingList>) {
    return <Screen {...(props as Props)} shoppingListQuery={useShoppingList()} />;
  };
}

type ProductRoute = { route: { params: { node: { product: { id: string } } } } };

const useShoppingListProduct = ({ route }: ProductRoute) =>
  useQuery(SHOPPING_LIST_PRODUCT_QUERY, {
    variables: { productId: Number(route.params.node.product.id) },
    fetchPolicy: 'network-only',
  });

export type WithShoppingListProduct = {
  shoppingListProductQuery: ReturnType<typeof useShoppingListProduct>;
};

export function withShoppingListProductQuery<Props extends WithShoppingListProduct & ProductRoute>(
  Screen: ComponentType<Props>,
) {
  return function ShoppingListProductData(
    props: Omit<Props, keyof WithShoppingListProduct> & ProductRoute,
  ) {
    return (
      <Screen {...(props as Props)} shoppingListProductQuery={useShoppingListProduct(props)} />
    );
  };
}

const refetchList = () => [{ query: SHOPPING_LIST_QUERY }];

export const useAddProductsToShoppingList = () =>
  useSend(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, refetchList);

export type WithAddProductsToShoppingList = {
  addProductsToShoppingList: ReturnType<typeof useAddProductsToShoppingList>;
};

export function withAddProductsToShoppingListMutation<Props extends WithAddProductsToShoppingList>(
  Screen: ComponentType<Props>,
) {
  return function AddProducts(props: Omit<Props, keyof WithAddProductsToShoppingList>) {
    return (
      <Screen {...(props as Props)} addProductsToShoppingList={useAddProductsToShoppingList()} />
    );
  };
}

const useAddManualString = () => useSend(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, refetchList);

export type WithAddManualStringToShoppingList = {
  addManualStringShoppingListItem: ReturnType<typeof useAddManualString>;
};

export function withAddManualStringToShoppingListMutation<
  Props extends WithAddManualStringToShoppingList,
>(Screen: ComponentType<Props>) {
  return function AddManualString(props: Omit<Props, keyof WithAddManualStringToShoppingList>) {
    return <Screen {...(props as Props)} addManualStringShoppingListItem={useAddManualString()} />;
  };
}

const useEditItems = () => useSend(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, refetchList);

export type WithEditShoppingListItems = {
  updateShoppingListItems: ReturnType<typeof useEditItems>;
};

export function withEditShoppingListItemsMutation<Props extends WithEditShoppingListItems>(
  Screen: ComponentType<Props>,
) {
  return function EditItems(props: Omit<Props, keyof WithEditShoppingListItems>) {
    return <Screen {...(props as Props)} updateShoppingListItems={useEditItems()} />;
  };
}

export const useDeleteShoppingListItems = () =>
  useSend(DELETE_SHOPPING_LIST_ITEMS_MUTATION, refetchList);

export type WithDeleteShoppingListItems = {
  deleteShoppingListItems: ReturnType<typeof useDeleteShoppingListItems>;
};

export function withDeleteShoppingListItemsMutation<Props extends WithDeleteShoppingListItems>(
  Screen: ComponentType<Props>,
) {
  return function DeleteItems(props: Omit<Props, keyof WithDeleteShoppingListItems>) {
    return <Screen {...(props as Props)} deleteShoppingListItems={useDeleteShoppingListItems()} />;
  };
}

type ProductPricesProps = { product: { id: string } };

const useProductPrices = ({ product }: ProductPricesProps) =>
  useQuery(PRODUCT_PRICES_QUERY, { variables: { productId: Number(product.id) } });

export type WithProductPrices = { productPricesQuery: ReturnType<typeof useProductPrices> };

export function withProductPricesQuery<Props extends WithProductPrices & ProductPricesProps>(
  Screen: ComponentType<Props>,
) {
  return function ProductPricesData(
    props: Omit<Props, keyof WithProductPrices> & ProductPricesProps,
  ) {
    return <Screen {...(props as Props)} productPricesQuery={useProductPrices(props)} />;
  };
}

const useUnits = () => useQuery(UNITS_QUERY);

export type WithUnits = { unitsQuery: ReturnType<typeof useUnits> };

export function withUnitsQuery<Props extends WithUnits>(Screen: ComponentType<Props>) {
  return function UnitsData(props: Omit<Props, keyof WithUnits>) {
    return <Screen {...(props as Props)} unitsQuery={useUnits()} />;
  };
}
