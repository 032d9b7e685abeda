import { cookNowToggled } from '../../core/actions/recipeFilterActions';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ChecklistStep } from '../../core/onboarding/checklistItems';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { appStore } from '../../core/store/appStore';
import { rateApplication } from '../../platform/otherApps/rateApplication';
import { openRecipeImport } from '../../recipes/openRecipeImport';
import { openFeedback } from '../openFeedback';
import { sendRatingOfChecklist } from '../sendRating';

const { navigate } = NavigationService;

const findRecipes = (cookNow: boolean) => () => {
  navigate('RecipeSearchContainer');
  appStore.dispatch(cookNowToggled(cookNow));
};

const love = async () => {
  rateApplication();
  await completeOnce('LEAVE_A_REVIEW');
  await sendRatingOfChecklist({ positive: true });
};

/** Leaves the card. Does nothing if the user has left it already. */
type LeaveCard = () => void;

const beAlone = async (leaveCard: LeaveCard) => {
  await completeOnce('INVITE_YOUR_HOUSEMATES');
  leaveCard();
};

type Start = (leaveCard: LeaveCard) => unknown;

/**
 * The actions of the buttons on each card. The card itself turns on notifications, since it must
 * ask for permission.
 */
export const NAVIGATION_ACTIONS: Record<
  Exclude<ChecklistStep, 'ACCEPT_EXPIRATION_WAIVER'>,
  Start[]
> = {
  STORE_CONNECTION: [() => navigate('StoreListContainer')],
  SCAN_A_BARCODE: [() => navigate('BarcodeScanner')],
  ORDER_YOUR_GROCERIES_CARD: [() => navigate('ShoppingListContainer')],
  LEAVE_A_REVIEW: [love, openFeedback],
  IMPORT_YOUR_RECIPES: [
    () => {
      navigate('RecipeSearchContainer', { hideTabNav: false });
      openRecipeImport();
    },
  ],
  COOK_A_RECIPE: [findRecipes(true)],
  ADD_RECIPE_TO_SHOPPING_CART: [findRecipes(false)],
  SET_DIET_PREFERENCES: [() => navigate('RecipeFilterContainer', { expanded: true })],
  INVITE_YOUR_HOUSEMATES: [() => navigate('InviteToHouseholdContainer'), beAlone],
  SET_A_HIGHSCORE: [() => navigate('OfflinePlayContainer')],
};

/** Does the same as the first button of the step's card. */
export function startStep(step: ChecklistStep) {
  if (step === 'ACCEPT_EXPIRATION_WAIVER') navigate('NotificationsSettingsContainer');
  else NAVIGATION_ACTIONS[step][0](() => {});
}
