import { useApolloClient } from '@apollo/client/react';
import type { VariablesOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { PANTRY_OVERVIEW } from '../../pantry/catalog/purchasesCatalog';
import { SHOPPING_LIST_QUERY, SHOPPING_LIST_RECIPE_ITEMS_QUERY } from './shoppingListCatalog';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  ADD_RECIPE_TO_SHOPPING_LIST_MUTATION,
  ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION,
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  COMPLETE_SHOPPING_TRIP_MUTATION,
  CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION,
  CREATE_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  EDIT_SHOPPING_LIST_MUTATION,
  REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
  SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION,
  TOGGLE_ON_THE_LIST_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from './shoppingListChangesCatalog';

const LIST = { query: SHOPPING_LIST_QUERY };
const theList = () => [LIST];

type Ticks = Omit<VariablesOf<typeof CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION>, 'updateAll'> & {
  /** The whole list instead of `itemIds`. */
  updateAll?: boolean;
  /** False when the caller brings the list up to date itself. */
  refetch?: boolean;
};

export function useTickListItems() {
  const client = useApolloClient();
  return ({ refetch = true, updateAll = false, ...ticks }: Ticks) =>
    client.mutate({
      mutation: CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
      variables: { ...ticks, updateAll },
      refetchQueries: refetch ? [LIST] : [],
    });
}
export const withCheckUncheckShoppingListItemsMutation = withHook(() => ({
  checkUncheckShoppingListItems: useTickListItems(),
}));

export const useAddRecipeToShoppingList = () =>
  useSend(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION, theList);
export const withAddRecipeToShoppingListMutation = withHook(() => ({
  addRecipeToShoppingList: useAddRecipeToShoppingList(),
}));

export const useRemoveRecipeFromShoppingList = () =>
  useSend(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION, theList);
export const withRemoveRecipeFromShoppingList = withHook(() => ({
  deleteRecipeFromShoppingList: useRemoveRecipeFromShoppingList(),
}));

export const useAddCoreIngredientToShoppingList = () =>
  useSend(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION, theList);
export const withAddCoreIngredientToShoppingListMutation = withHook(() => ({
  addCoreIngredientShoppingListItem: useAddCoreIngredientToShoppingList(),
}));

const useAddManualString = () => ({
  addManualStringShoppingListItem: useSend(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, theList),
});
export type WithAddManualStringToShoppingList = ReturnType<typeof useAddManualString>;
export const withAddManualStringToShoppingListMutation = withHook(useAddManualString);

export const useAddProductsToShoppingList = () => ({
  addProductsToShoppingList: useSend(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, theList),
});
export type WithAddProductsToShoppingList = ReturnType<typeof useAddProductsToShoppingList>;
export const withAddProductsToShoppingListMutation = withHook(useAddProductsToShoppingList);

export const useAddSponsoredProductToShoppingList = () =>
  useSend(ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION, theList);
export const withAddSponsoredProductToShoppingListMutation = withHook(() => ({
  addSponsoredProductToShoppingList: useAddSponsoredProductToShoppingList(),
}));

export const useScanBarcodeToShoppingList = () =>
  useSend(SCAN_BARCODE_ADD_TO_SHOPPING_LIST_MUTATION);
export const withScanBarcodeAddToShoppingListMutation = withHook(() => ({
  scanBarcodeAddToShoppingList: useScanBarcodeToShoppingList(),
}));

type Toggle = VariablesOf<typeof TOGGLE_ON_THE_LIST_MUTATION> & {
  /** The recipe whose items are on screen. */
  recipeId?: string;
};

/** Puts what a recipe needs on the list, or leaves it out. */
export function useToggleOnTheList() {
  const client = useApolloClient();
  return ({ recipeId, ...variables }: Toggle) =>
    client.mutate({
      mutation: TOGGLE_ON_THE_LIST_MUTATION,
      variables,
      refetchQueries: recipeId
        ? [LIST, { query: SHOPPING_LIST_RECIPE_ITEMS_QUERY, variables: { recipeId } }]
        : [LIST],
    });
}
export const withToggleOnTheListMutation = withHook(() => ({
  updateShoppingListItems: useToggleOnTheList(),
}));

const useEditItems = () => ({
  updateShoppingListItems: useSend(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, theList),
});
export type WithEditShoppingListItems = ReturnType<typeof useEditItems>;
export const withEditShoppingListItemsMutation = withHook(useEditItems);

export const useDeleteShoppingListItems = () => ({
  deleteShoppingListItems: useSend(DELETE_SHOPPING_LIST_ITEMS_MUTATION, theList),
});
export type WithDeleteShoppingListItems = ReturnType<typeof useDeleteShoppingListItems>;
export const withDeleteShoppingListItemsMutation = withHook(useDeleteShoppingListItems);

export const useCreatePurchasesFromShoppingList = () =>
  useSend(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION, () => [PANTRY_OVERVIEW, LIST]);
export const withCreatePurchasesFromShoppingListMutation = withHook(() => ({
  createPurchasesFromShoppingList: useCreatePurchasesFromShoppingList(),
}));

export const useCompleteShoppingTrip = () => useSend(COMPLETE_SHOPPING_TRIP_MUTATION, theList);
export const withCompleteShoppingTripMutation = withHook(() => ({
  completeShoppingTripMutation: useCompleteShoppingTrip(),
}));

export const withCreateShoppingListMutation = withHook(() => ({
  createShoppingList: useSend(CREATE_SHOPPING_LIST_MUTATION, theList),
}));

export const withEditShoppingListMutation = withHook(() => ({
  editShoppingList: useSend(EDIT_SHOPPING_LIST_MUTATION, theList),
}));
