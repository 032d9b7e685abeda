import {
  ADD_RECIPE_TO_SHOPPING_LIST,
  ADD_RECOMMENDED_INGREDIENT,
  HIDE_CHECKED_SL_ITEMS,
  LOADING_CARTS,
  PROMPT_TRANSFERRED_SL_ITEMS,
  REMOVE_RECIPE_FROM_SHOPPING_LIST,
  REMOVE_RECOMMENDED_INGREDIENT,
  SELECTED_RECIPE,
  SET_CHECKED_OUT_SL_ITEM_IDS,
  SWAPPING_CART_ITEM,
  UPDATE_CART_ITEM,
  UPDATED_SHOPPING_CARTS,
} from './actionTypes';
import type { RecipeRecord } from './recipeActions';

export const hideCheckedSlItems = () => ({ type: HIDE_CHECKED_SL_ITEMS }) as const;

export type CartsLoading = {
  /** Rises with every recomputation of a cart, so that an old message can't undo a newer one. */
  signature?: number;
  cartIds?: readonly string[];
  loading?: boolean;
};

/** Without cart ids no cart counts as loading any more. */
export const loadingCarts = (payload: CartsLoading) => ({ type: LOADING_CARTS, payload }) as const;

export const selectRecipe = ({ recipe }: { recipe?: RecipeRecord | null }) =>
  ({ type: SELECTED_RECIPE, payload: { selectedRecipe: recipe } }) as const;

/** Without a cart item no item counts as being swapped any more. */
export const swappingCartItem = ({
  cartItemId,
  swapping = false,
}: {
  cartItemId?: string;
  swapping?: boolean;
}) => ({ type: SWAPPING_CART_ITEM, payload: { cartItemId, swapping } }) as const;

type RecipeForShoppingList = {
  recipeId: string;
  selectedRecipeIngredientIds?: readonly string[];
  rowTitle?: string;
  rowPosition?: number;
  scaleFactor?: number;
};

export const addRecipeToShoppingList = (payload: RecipeForShoppingList) =>
  ({ type: ADD_RECIPE_TO_SHOPPING_LIST, payload }) as const;

export const removeRecipeFromShoppingList = (payload: { recipeId: string }) =>
  ({ type: REMOVE_RECIPE_FROM_SHOPPING_LIST, payload }) as const;

type CartItemUpdate = {
  cartId: string;
  itemId: string;
  quantity: number;
  increaseSlItemsQuantity?: boolean;
};

export const updateCartItem = (payload: CartItemUpdate) =>
  ({ type: UPDATE_CART_ITEM, payload }) as const;

export const promptTransferredSlItems = (payload: { cartId: string }) =>
  ({ type: PROMPT_TRANSFERRED_SL_ITEMS, payload }) as const;

export const setCheckedOutSlItemIds = (payload: { slItemIds?: readonly string[] | null }) =>
  ({ type: SET_CHECKED_OUT_SL_ITEM_IDS, payload }) as const;

export const addRecommendedIngredient = (id: string) =>
  ({ type: ADD_RECOMMENDED_INGREDIENT, payload: { id } }) as const;

export const removeRecommendedIngredient = (id: string) =>
  ({ type: REMOVE_RECOMMENDED_INGREDIENT, payload: { id } }) as const;

export type CartEdge = {
  node?: {
    store?: { id: string } | null;
    coreIngredientIdList?: readonly (string | null)[] | null;
  } | null;
} | null;

export const updatedShoppingCarts = (payload: { shoppingCarts?: readonly CartEdge[] | null }) =>
  ({ type: UPDATED_SHOPPING_CARTS, payload }) as const;
