import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from './shoppingListChangesCatalog';

export const useAddCoreIngredientToShoppingList = () =>
  useSend(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION);

export const useAddManualString = () => ({
  addManualStringShoppingListItem: useSend(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION),
});
export type WithAddManualStringToShoppingList = ReturnType<typeof useAddManualString>;
export const withAddManualStringToShoppingListMutation = withHook(useAddManualString);

export const useAddProductsToShoppingList = () => ({
  addProductsToShoppingList: useSend(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION),
});
export type WithAddProductsToShoppingList = ReturnType<typeof useAddProductsToShoppingList>;

export const useAddSponsoredProductToShoppingList = () =>
  useSend(ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION);

export const useEditItems = () => ({
  updateShoppingListItems: useSend(UPDATE_SHOPPING_LIST_ITEMS_MUTATION),
});

export const useDeleteShoppingListItems = () => ({
  deleteShoppingListItems: useSend(DELETE_SHOPPING_LIST_ITEMS_MUTATION),
});
export type WithDeleteShoppingListItems = ReturnType<typeof useDeleteShoppingListItems>;
