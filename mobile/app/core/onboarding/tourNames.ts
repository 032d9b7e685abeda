/**
 * The guided tours. Their steps are in `onboarding/showcase/tours.tsx`, and loaded with the first
 * one.
 */
export type TourName =
  // Offered to new users.
  | 'SHOWCASE_PANTRY_FLOW_ONBOARDING'
  | 'SHOWCASE_COOK_FLOW_ONBOARDING'
  // The same tours, started from the settings.
  | 'SHOWCASE_PANTRY_FLOW_SETTINGS'
  | 'SHOWCASE_COOK_FLOW_SETTINGS'
  // Points at the switch that shows what can be cooked now.
  | 'SHOWCASE_COOK_NOW';

/** The elements that a tour can point at, and its modals. */
export type TourTargetId =
  | 'ADD_PURCHASES_FAB'
  | 'SCAN_PRODUCT_BARCODE'
  | 'PURCHASE_ITEM'
  | 'EDIT_EXP_DATE'
  | 'REMOVE_PURCHASE'
  | 'COOK_TAB'
  | 'COOK_NOW'
  | 'RECIPE_FILTERS'
  | 'RECIPE_CARD'
  | 'RECIPE_CARD_BUTTONS'
  | 'ADD_RECIPES_FAB'
  | 'IMPORT_RECIPE_FROM_WEB'
  | 'IMPORT_RECIPE_FROM_PHOTO'
  | 'MY_RECIPES_TAB'
  | 'PLAN_TAB'
  | 'SHOP_TAB'
  | 'REDUCE_FOOD_WASTE'
  | 'FINISH_SHOWCASE_PANTRY_ONBOARDING';
