/** Where a screen's "add" button puts an item. */
export const ADDING_TO = {
  PLAN: 'PLAN',
  CART: 'CART',
  SHOPPING_LIST: 'SHOPPING_LIST',
  NEW_PLAN: 'NEW_PLAN',
} as const;
export type AddingTo = keyof typeof ADDING_TO;
