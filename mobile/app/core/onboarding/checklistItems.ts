import type { OnboardingStep } from './onboardingSteps';

/** The steps of the "Getting Started" list. Its cards are in `onboarding/checklist`. */
export const CHECKLIST_STEPS = [
  'STORE_CONNECTION',
  'SCAN_A_BARCODE',
  'ACCEPT_EXPIRATION_WAIVER',
  'ORDER_YOUR_GROCERIES_CARD',
  'LEAVE_A_REVIEW',
  'IMPORT_YOUR_RECIPES',
  'COOK_A_RECIPE',
  'ADD_RECIPE_TO_SHOPPING_CART',
  'SET_DIET_PREFERENCES',
  'INVITE_YOUR_HOUSEMATES',
  'SET_A_HIGHSCORE',
] as const satisfies OnboardingStep[];

export type ChecklistStep = (typeof CHECKLIST_STEPS)[number];

export const isChecklistStep = (step: string): step is ChecklistStep =>
  (CHECKLIST_STEPS as readonly string[]).includes(step);
