import { UPDATED_SHOPPING_CARTS } from '../core/actions/actionTypes';
import type { CartEdge, updatedShoppingCarts } from '../core/actions/cartActions';
import type { RecipeRecord } from '../core/actions/recipeActions';
import { addSlice } from '../core/store/state';
import { knownUser } from '../core/user/currentUser';

const SENT_CART = 'SENT_CART';
const ASKED_ABOUT_CART = 'ASKED_ABOUT_CART';
const ADD_RECOMMENDED_INGREDIENT = 'ADD_RECOMMENDED_INGREDIENT';
export const HIDE_CHECKED_SL_ITEMS = 'HIDE_CHECKED_SL_ITEMS';
const LOADING_CARTS = 'LOADING_CARTS';
const REMOVE_RECOMMENDED_INGREDIENT = 'REMOVE_RECOMMENDED_INGREDIENT';
const SELECTED_RECIPE = 'SELECTED_RECIPE';
const SET_CHECKED_OUT_SL_ITEM_IDS = 'SET_CHECKED_OUT_SL_ITEM_IDS';
const SWAPPING_CART_ITEM = 'SWAPPING_CART_ITEM';

export const hideCheckedSlItems = () => ({ type: HIDE_CHECKED_SL_ITEMS }) as const;

/** The cart is at its retailer now, where the user may order it. */
export const sentCart = (cartId: string) => ({ type: SENT_CART, payload: { cartId } }) as const;

/** The user has answered or closed the question about the cart that was sent last. */
export const askedAboutCart = () => ({ type: ASKED_ABOUT_CART }) as const;

type CartsLoading = {
  /**
   * Rises each time the back end computes a cart, so that an old message can't override a newer
   * one.
   */
  signature?: number;
  cartIds?: readonly string[];
  loading?: boolean;
};

/** Without cart ids, no cart is shown as loading any more. */
export const loadingCarts = (payload: CartsLoading) => ({ type: LOADING_CARTS, payload }) as const;

/** A recipe on the list, with the id of its place there. */
type ListedRecipe = RecipeRecord & { slRecipeId: string };

export const selectRecipe = ({ recipe }: { recipe?: ListedRecipe | null }) =>
  ({ type: SELECTED_RECIPE, payload: { selectedRecipe: recipe } }) as const;

/** Without a cart item, no item is shown as being swapped any more. */
export const swappingCartItem = ({
  cartItemId,
  swapping = false,
}: {
  cartItemId?: string;
  swapping?: boolean;
}) => ({ type: SWAPPING_CART_ITEM, payload: { cartItemId, swapping } }) as const;

export const setCheckedOutSlItemIds = (payload: { slItemIds?: readonly string[] | null }) =>
  ({ type: SET_CHECKED_OUT_SL_ITEM_IDS, payload }) as const;

export const addRecommendedIngredient = (id: string) =>
  ({ type: ADD_RECOMMENDED_INGREDIENT, payload: { id } }) as const;

export const removeRecommendedIngredient = (id: string) =>
  ({ type: REMOVE_RECOMMENDED_INGREDIENT, payload: { id } }) as const;

type ShoppingState = {
  hideChecked: boolean;
  /** The signature with which each cart began to load; 0 if it isn't loading. */
  loadingCartIds: Readonly<Record<string, number>> | null;
  selectedRecipe: ListedRecipe | null;
  swappingItemIds: Readonly<Record<string, boolean>>;
  /** True for recommendations that the user added, false for those they removed again. */
  addedRecommendedIngredients: Readonly<Record<string, boolean>>;
  checkedOutSlItemIds: readonly string[] | null;
  /** The id of a cart that went to a retailer, until the user was asked what they have bought. */
  sentCartId: string | null;
  /** The core ingredients in the cart of the household's preferred store. */
  defaultCartIngredientIds: Readonly<Record<string, true>>;
  /**
   * The time in milliseconds at which `defaultCartIngredientIds` last changed, for code that only
   * needs to notice a change.
   */
  hash: number | null;
};

const INITIAL_STATE: ShoppingState = {
  hideChecked: false,
  loadingCartIds: null,
  selectedRecipe: null,
  swappingItemIds: {},
  addedRecommendedIngredients: {},
  checkedOutSlItemIds: null,
  sentCartId: null,
  defaultCartIngredientIds: {},
  hash: null,
};

type Answered = ReturnType<
  | typeof hideCheckedSlItems
  | typeof loadingCarts
  | typeof selectRecipe
  | typeof swappingCartItem
  | typeof setCheckedOutSlItemIds
  | typeof sentCart
  | typeof askedAboutCart
  | typeof addRecommendedIngredient
  | typeof removeRecommendedIngredient
  | typeof updatedShoppingCarts
>;

function withDefaultCart(state: ShoppingState, carts: readonly CartEdge[] | null | undefined) {
  const household = knownUser()?.household;
  const storeId = household?.preferredStore?.id;
  const cart = carts?.find(edge => storeId && edge?.node?.store?.id === storeId)?.node;
  // A household without a preferred store, such as a new one, has no default cart.
  if (!cart && (!household || storeId)) return state;
  const ids = new Set((cart?.coreIngredientIdList ?? []).filter(id => id !== null));
  const known = state.defaultCartIngredientIds;
  if (ids.size === Object.keys(known).length && [...ids].every(id => known[id])) return state;
  return {
    ...state,
    defaultCartIngredientIds: Object.fromEntries([...ids].map(id => [id, true as const])),
    hash: Date.now(),
  };
}

/** Ignores signatures older than the known one, because messages may arrive out of order. */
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

function shopping(state = INITIAL_STATE, action: Answered): ShoppingState {
  switch (action.type) {
    case HIDE_CHECKED_SL_ITEMS:
      return { ...state, hideChecked: !state.hideChecked };
    case SELECTED_RECIPE:
      return { ...state, selectedRecipe: action.payload.selectedRecipe ?? null };
    case SET_CHECKED_OUT_SL_ITEM_IDS:
      return { ...state, checkedOutSlItemIds: action.payload.slItemIds ?? null };
    case SENT_CART:
      return { ...state, sentCartId: action.payload.cartId };
    case ASKED_ABOUT_CART:
      return { ...state, sentCartId: null };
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

// The carts themselves are stored, too, and aren't read again unless they have changed.
export const getShoppingState = addSlice('shopping', shopping, [
  'hideChecked',
  'sentCartId',
  'defaultCartIngredientIds',
]);
