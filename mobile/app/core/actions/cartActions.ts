import { UPDATED_SHOPPING_CARTS } from './actionTypes';

export type CartEdge = {
  node?: {
    store?: { id: string } | null;
    coreIngredientIdList?: readonly (string | null)[] | null;
  } | null;
} | null;

export const updatedShoppingCarts = (payload: { shoppingCarts?: readonly CartEdge[] | null }) =>
  ({ type: UPDATED_SHOPPING_CARTS, payload }) as const;
