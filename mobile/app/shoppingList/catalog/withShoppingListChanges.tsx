import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  ADD_RECIPE_TO_SHOPPING_LIST_MUTATION,
  ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION,
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
  SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION,
  TOGGLE_ON_THE_LIST_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from './shoppingListChangesCatalog';

type Ticks = { itemIds?: string[]; checked: boolean; updateAll?: boolean };

/** Ticks or unticks `itemIds`, or the whole list with `updateAll`. */
export function useTickListItems() {
  const send = useSend(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION);
  return ({ itemIds, checked, updateAll = false }: Ticks) => send({ itemIds, checked, updateAll });
}

export const useAddRecipeToShoppingList = () => useSend(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION);

export const useRemoveRecipeFromShoppingList = () =>
  useSend(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION);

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

export const useScanBarcodeToShoppingList = () =>
  useSend(SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION);

/** Puts what a recipe needs on the list, or leaves it out. */
export const useToggleOnTheList = () => useSend(TOGGLE_ON_THE_LIST_MUTATION);

export const useEditItems = () => ({
  updateShoppingListItems: useSend(UPDATE_SHOPPING_LIST_ITEMS_MUTATION),
});

export const useDeleteShoppingListItems = () => ({
  deleteShoppingListItems: useSend(DELETE_SHOPPING_LIST_ITEMS_MUTATION),
});
export type WithDeleteShoppingListItems = ReturnType<typeof useDeleteShoppingListItems>;
