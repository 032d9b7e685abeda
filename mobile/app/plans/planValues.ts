/** Which kind of plan a screen shows. Each decides what one can do with its items. */
export const VIEWING_PLAN = {
  PAST: 'PAST',
  CURRENT: 'CURRENT',
  NEXT: 'NEXT',
  /** Somebody else's. */
  TEMPLATE: 'TEMPLATE',
  /** The user's own. */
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
/** The diet of those who follow none. */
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

/** How long a plan is that doesn't say it. */
export const DEFAULT_PLAN_DAYS = 7;

// In characters.
export const PLAN_NOTE_LIMIT = 250;
export const PLAN_DESCRIPTION_LIMIT = 500;
export const PLAN_TITLE_LIMIT = 55;
