import type { CurrentUser } from '../user/userCatalog';

/** Maps each step, as the back end names it, to its field in `OnboardingStatus`. */
export const ONBOARDING_STEPS_MAPPING = {
  STORES_REQUESTED: 'storesRequested',
  PANTRY_INTRO: 'pantryIntro',
  ADD_REMOVE_PANTRY_INTRO: 'addRemovePantryIntro',
  STORE_CONNECTION: 'storeConnection',
  PURCHASES_DOWNLOADED: 'purchasesDownloaded',
  HOUSEHOLD: 'householdCreated',
  CALCULATE_RECIPES: 'calculateRecipes',
  ENABLE_NOTIFICATIONS: 'enableNotifications',
  CHOOSE_ONBOARDING_PATH: 'chooseOnboardingPath',
  SHOPPING_INTRO: 'shoppingIntro',
  INVITE_MORE_PEOPLE_CARD: 'inviteMorePeopleCard',
  ORDER_YOUR_GROCERIES_CARD: 'orderYourGroceriesCard',
  CONNECT_YOUR_STORES_CARD: 'connectYourStoresCard',
  RECORDED_APPLE_ADS_ATTRIBUTION: 'recordedAppleAdsAttribution',
  RATE_APP: 'rateApp',
  REGISTERED_PURCHASES: 'registeredPurchases',
  RECORDED_APPLE_AD_ATTRIBUTION: 'recordedAppleAdsAttribution',
  PLAN_TUTORIAL: 'planTutorial',
  PLAN_DIET_QUESTIONS: 'planDietQuestions',
  PLAN_INTRO: 'planIntro',
  SELECT_PRODUCTS: 'selectProducts',
  JOIN_HOUSEHOLD: 'joinHousehold',
  REVIEW_YOUR_CART: 'reviewYourCart',
  CREATE_RECIPE_PROMPT: 'createRecipePrompt',
  RECIPE_CARD_INTERACTIONS: 'recipeCardInteractions',
  UPDATE_EXPIRATION_DATE: 'updateExpirationDate',
  ENABLED_COOK_NOW: 'enabledCookNow',
  RECIPE_TABS: 'recipeTabs',
  ACCEPT_EXPIRATION_WAIVER: 'acceptExpirationWaiver',
  SET_DIET_PREFERENCES: 'setDietPreferences',
  IMPORT_YOUR_RECIPES: 'importYourRecipes',
  COOK_A_RECIPE: 'cookARecipe',
  ADD_RECIPE_TO_SHOPPING_CART: 'addRecipeToShoppingCart',
  INVITE_YOUR_HOUSEMATES: 'inviteYourHousemates',
  SET_A_HIGHSCORE: 'setAHighScore',
  SCAN_A_BARCODE: 'scanABarcode',
  LEAVE_A_REVIEW: 'leaveAReview',
} as const;

type RecordedStep = keyof typeof ONBOARDING_STEPS_MAPPING;

/**
 * The steps that the application starts, completes or waits for. The back end records the others.
 */
export type OnboardingStep = Exclude<
  RecordedStep,
  'RECORDED_APPLE_ADS_ATTRIBUTION' | 'REGISTERED_PURCHASES'
>;

const isKnownStep = (step: string): step is RecordedStep => step in ONBOARDING_STEPS_MAPPING;

type OnboardingStepEdges = NonNullable<CurrentUser['onboardingstepSet']>['edges'];
type StepRecord = NonNullable<NonNullable<OnboardingStepEdges[number]>['node']>;
type StatusName = (typeof ONBOARDING_STEPS_MAPPING)[RecordedStep];

/** Steps that were never recorded are missing here, and count as not completed. */
type OnboardingStatus = { [Name in StatusName]?: boolean };
type OnboardingStatusWithInfo = { [Name in StatusName]?: StepRecord };

export const getOnboardingStatusWithInfo = (edges?: OnboardingStepEdges | null) => {
  const status: OnboardingStatusWithInfo = {};
  for (const edge of edges ?? []) {
    const record = edge?.node;
    if (record && isKnownStep(record.step)) status[ONBOARDING_STEPS_MAPPING[record.step]] = record;
  }
  return status;
};

export const getOnboardingStatus = (edges?: OnboardingStepEdges | null): OnboardingStatus =>
  Object.fromEntries(
    Object.entries(getOnboardingStatusWithInfo(edges)).map(([name, { completed }]) => [
      name,
      completed,
    ]),
  );
