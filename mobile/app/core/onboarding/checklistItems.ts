import type { OnboardingStep } from './onboardingSteps';

type ChecklistItemInfo = { title: string };

/** The cards of the set-up checklist by the step that each completes. */
export const ONBOARDING_CHECKLIST_ITEMS: { [Step in OnboardingStep]?: ChecklistItemInfo } = {
  STORE_CONNECTION: { title: 'Connect a store' },
  SCAN_A_BARCODE: { title: 'Import your pantry' },
  ACCEPT_EXPIRATION_WAIVER: { title: 'Turn on expiration notifications' },
  ORDER_YOUR_GROCERIES_CARD: { title: 'Order groceries' },
  LEAVE_A_REVIEW: { title: 'Leave a review' },
  IMPORT_YOUR_RECIPES: { title: 'Import your recipes' },
  COOK_A_RECIPE: { title: 'Cook a recipe' },
  ADD_RECIPE_TO_SHOPPING_CART: { title: 'Shop by recipe' },
  SET_DIET_PREFERENCES: { title: 'Set diets, allergens & dislikes' },
  INVITE_YOUR_HOUSEMATES: { title: 'Invite your housemates' },
  SET_A_HIGHSCORE: { title: 'Set a Highscore' },
};
