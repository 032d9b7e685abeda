/**
 * The kinds of plans that a screen can show. The kind decides what the user can do with the items.
 */
export const VIEWING_PLAN = {
  PAST: 'PAST',
  CURRENT: 'CURRENT',
  NEXT: 'NEXT',
  /** A template by somebody else. */
  TEMPLATE: 'TEMPLATE',
  /** One of the user's own templates. */
  EDITABLE_TEMPLATE: 'EDITABLE_TEMPLATE',
} as const;
export type ViewingPlan = keyof typeof VIEWING_PLAN;

export const PlanItemStatus = {
  PLANNING: 'PLANNING',
  IN_PANTRY: 'IN_PANTRY',
  CONSUMED: 'CONSUMED',
} as const;

export const DIETS = [
  'Low Carb',
  'Keto',
  'Whole 30',
  'Paleo',
  'Mediterranean',
  'Vegetarian',
  'Vegan',
];
/** The diet for people who follow none. */
export const DEFAULT_DIET_NAME = 'Healthy';

export const ALLERGENS = [
  'Milk',
  'Eggs',
  'Peanuts',
  'Tree Nuts',
  'Wheat',
  'Soybeans',
  'Fish',
  'Crustacean Shellfish',
];

/** The length of plans that don't specify one. */
export const DEFAULT_PLAN_DAYS = 7;

// The maximum number of characters.
export const PLAN_NOTE_LIMIT = 250;
export const PLAN_DESCRIPTION_LIMIT = 500;
export const PLAN_TITLE_LIMIT = 55;
