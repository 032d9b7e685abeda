import {
  ADD_RECOMMENDED_INGREDIENT,
  HIDE_CHECKED_SL_ITEMS,
  LOADING_CARTS,
  REMOVE_RECOMMENDED_INGREDIENT,
  SELECTED_RECIPE,
  SET_CHECKED_OUT_SL_ITEM_IDS,
  SWAPPING_CART_ITEM,
  UPDATED_SHOPPING_CARTS,
} from '../../actions/actionTypes';
import type { RecipeRecord } from '../../actions/recipeActions';
import type {
  addRecommendedIngredient,
  CartEdge,
  CartsLoading,
  hideCheckedSlItems,
  loadingCarts,
  removeRecommendedIngredient,
  selectRecipe,
  setCheckedOutSlItemIds,
  swappingCartItem,
  updatedShoppingCarts,
} from '../../actions/shoppingActions';
import { knownUser } from '../../user/currentUser';

type ShoppingState = {
  hideChecked: boolean;
  /** The signature under which each cart began to load; 0 counts as not loading. */
  loadingCartIds: Readonly<Record<string, number>> | null;
  selectedRecipe: RecipeRecord | null;
  swappingItemIds: Readonly<Record<string, boolean>>;
  /** True for the recommendations that the user added, false for those taken back. */
  addedRecommendedIngredients: Readonly<Record<string, boolean>>;
  checkedOutSlItemIds: readonly string[] | null;
  /** The core ingredients in the cart of the household's preferred store. */
  defaultCartIngredientIds: Readonly<Record<string, true>>;
  /** Milliseconds; changes with `defaultCartIngredientIds`, for readers that only compare. */
  hash: number | null;
};

const INITIAL_STATE: ShoppingState = {
  hideChecked: false,
  loadingCartIds: null,
  selectedRecipe: null,
  swappingItemIds: {},
  addedRecommendedIngredients: {},
  checkedOutSlItemIds: null,
  defaultCartIngredientIds: {},
  hash: null,
};

type Answered = ReturnType<
  | typeof hideCheckedSlItems
  | typeof loadingCarts
  | typeof selectRecipe
  | typeof swappingCartItem
  | typeof setCheckedOutSlItemIds
  | typeof addRecommendedIngredient
  | typeof removeRecommendedIngredient
  | typeof updatedShoppingCarts
>;

function withDefaultCart(state: ShoppingState, carts: readonly CartEdge[] | null | undefined) {
  const storeId = knownUser()?.household?.preferredStore?.id;
  const cart = storeId && carts?.find(edge => edge?.node?.store?.id === storeId)?.node;
  if (!cart) return state;
  const ids = new Set((cart.coreIngredientIdList ?? []).filter(id => id !== null));
  const known = state.defaultCartIngredientIds;
  if (ids.size === Object.keys(known).length && [...ids].every(id => known[id])) return state;
  return {
    ...state,
    defaultCartIngredientIds: Object.fromEntries([...ids].map(id => [id, true as const])),
    hash: Date.now(),
  };
}

/** An older signature never overrides a newer one: messages may arrive out of order. */
function withCartsLoading(
  loadingCartIds: ShoppingState['loadingCartIds'],
  { signature = 0, cartIds, loading }: CartsLoading,
) {
  if (!cartIds) return null;
  const next = { ...loadingCartIds };
  for (const cartId of cartIds) {
    if ((next[cartId] ?? 0) > signature) continue;
    if (loading) next[cartId] = signature;
    else delete next[cartId];
  }
  return next;
}

export function shopping(state = INITIAL_STATE, action: Answered): ShoppingState {
  switch (action.type) {
    case HIDE_CHECKED_SL_ITEMS:
      return { ...state, hideChecked: !state.hideChecked };
    case SELECTED_RECIPE:
      return { ...state, selectedRecipe: action.payload.selectedRecipe ?? null };
    case SET_CHECKED_OUT_SL_ITEM_IDS:
      return { ...state, checkedOutSlItemIds: action.payload.slItemIds ?? null };
    case ADD_RECOMMENDED_INGREDIENT:
    case REMOVE_RECOMMENDED_INGREDIENT:
      return {
        ...state,
        addedRecommendedIngredients: {
          ...state.addedRecommendedIngredients,
          [action.payload.id]: action.type === ADD_RECOMMENDED_INGREDIENT,
        },
      };
    case SWAPPING_CART_ITEM: {
      const { cartItemId, swapping } = action.payload;
      return {
        ...state,
        swappingItemIds: cartItemId ? { ...state.swappingItemIds, [cartItemId]: swapping } : {},
      };
    }
    case LOADING_CARTS:
      return { ...state, loadingCartIds: withCartsLoading(state.loadingCartIds, action.payload) };
    case UPDATED_SHOPPING_CARTS:
      return withDefaultCart(state, action.payload.shoppingCarts);
    default:
      return state;
  }
}
