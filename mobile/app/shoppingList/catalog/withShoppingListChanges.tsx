import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  ADD_RECIPE_TO_SHOPPING_LIST_MUTATION,
  ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION,
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  CREATE_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  EDIT_SHOPPING_LIST_MUTATION,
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
export const withCheckUncheckShoppingListItemsMutation = withHook(() => ({
  checkUncheckShoppingListItems: useTickListItems(),
}));

export const useAddRecipeToShoppingList = () => useSend(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION);
export const withAddRecipeToShoppingListMutation = withHook(() => ({
  addRecipeToShoppingList: useAddRecipeToShoppingList(),
}));

export const useRemoveRecipeFromShoppingList = () =>
  useSend(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION);
export const withRemoveRecipeFromShoppingList = withHook(() => ({
  deleteRecipeFromShoppingList: useRemoveRecipeFromShoppingList(),
}));

export const useAddCoreIngredientToShoppingList = () =>
  useSend(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION);
export const withAddCoreIngredientToShoppingListMutation = withHook(() => ({
  addCoreIngredientShoppingListItem: useAddCoreIngredientToShoppingList(),
}));

export const useAddManualString = () => ({
  addManualStringShoppingListItem: useSend(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION),
});
export type WithAddManualStringToShoppingList = ReturnType<typeof useAddManualString>;
export const withAddManualStringToShoppingListMutation = withHook(useAddManualString);

export const useAddProductsToShoppingList = () => ({
  addProductsToShoppingList: useSend(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION),
});
export type WithAddProductsToShoppingList = ReturnType<typeof useAddProductsToShoppingList>;
export const withAddProductsToShoppingListMutation = withHook(useAddProductsToShoppingList);

export const useAddSponsoredProductToShoppingList = () =>
  useSend(ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION);
export const withAddSponsoredProductToShoppingListMutation = withHook(() => ({
  addSponsoredProductToShoppingList: useAddSponsoredProductToShoppingList(),
}));

export const useScanBarcodeToShoppingList = () =>
  useSend(SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION);
export const withScanBarcodeAddToShoppingListMutation = withHook(() => ({
  scanBarcodeAddToShoppingList: useScanBarcodeToShoppingList(),
}));

/** Puts what a recipe needs on the list, or leaves it out. */
export const useToggleOnTheList = () => useSend(TOGGLE_ON_THE_LIST_MUTATION);
export const withToggleOnTheListMutation = withHook(() => ({
  updateShoppingListItems: useToggleOnTheList(),
}));

export const useEditItems = () => ({
  updateShoppingListItems: useSend(UPDATE_SHOPPING_LIST_ITEMS_MUTATION),
});
export const withEditShoppingListItemsMutation = withHook(useEditItems);

export const useDeleteShoppingListItems = () => ({
  deleteShoppingListItems: useSend(DELETE_SHOPPING_LIST_ITEMS_MUTATION),
});
export type WithDeleteShoppingListItems = ReturnType<typeof useDeleteShoppingListItems>;
export const withDeleteShoppingListItemsMutation = withHook(useDeleteShoppingListItems);

export const withCreateShoppingListMutation = withHook(() => ({
  createShoppingList: useSend(CREATE_SHOPPING_LIST_MUTATION),
}));

export const withEditShoppingListMutation = withHook(() => ({
  editShoppingList: useSend(EDIT_SHOPPING_LIST_MUTATION),
}));
