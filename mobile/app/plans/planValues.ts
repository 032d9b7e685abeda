/**
 * The kinds of plans that a screen can show. The kind decides what the user can do with the items.
 * A template is by somebody else, unless it is editable.
 */
export type ViewingPlan = 'PAST' | 'CURRENT' | 'NEXT' | 'TEMPLATE' | 'EDITABLE_TEMPLATE';

/** The names of the current and the next plan. Other plans have a name of their own. */
export const PLAN_NAMES: Partial<Record<string, string>> = {
  FOLLOWING: 'Current Plan',
  NEXT: 'Next Plan',
};

export const PlanItemStatus = {
  PLANNING: 'PLANNING',
  IN_PANTRY: 'IN_PANTRY',
  CONSUMED: 'CONSUMED',
} as const;

/** The length of plans that don't specify one. */
export const DEFAULT_PLAN_DAYS = 7;

// The maximum number of characters.
export const PLAN_NOTE_LIMIT = 250;
export const PLAN_DESCRIPTION_LIMIT = 500;
export const PLAN_TITLE_LIMIT = 55;
