import type { ScreenName } from '../core/navigation/routeParams';

// These tables tell which screens each stack can open. A route name means the same screen in every
// stack (see `screensFor`). A stack starts with the first screen of its table, unless it names
// another.

const merge = <Name extends ScreenName>(...tables: (readonly Name[])[]) => [
  ...new Set(tables.flat()),
];

export const AuthRoutes = [
  'RegisterContainer',
  'LoginContainer',
  'ResetPasswordContainer',
  'SetNewPasswordContainer',
  'EnterPasswordResetCodeContainer',
] as const satisfies ScreenName[];

const StoreRoutes = [
  'SearchStoreContainer',
  'StoreDetailsContainer',
  'ConnectStoreContainer',
  'ConnectingStoreContainer',
  'StoreLocationListContainer',
  'StoreSettingsContainer',
  'StoreWebview',
  'StoreListContainer',
  'SetPreferredStoreContainer',
  'HowToConnectStoreContainer',
  'RemoveStorePurchasesContainer',
  'StoreLoginWebViewContainer',
] as const satisfies ScreenName[];

const ScanRoutes = [
  'ScanReceiptContainer',
  'ScanProductContainer',
  'ScanReceiptLoadingContainer',
  'ScanProductLoadingContainer',
  'ReviewReceiptContainer',
  'ImportReceiptItemsContainer',
  'ImportPurchasesContainer',
  'SimpleBarcodeScanner',
] as const satisfies ScreenName[];

const CartRoutes = [
  'CartContainer',
  'EnterDeliveryAddressContainer',
  'WebViewContainer',
  'TargetWebViewContainer',
  'KrogerWebViewContainer',
  'WalmartWebViewContainer',
  'WalmartNativeContainer',
  'MeijerWebViewContainer',
  'FoodLionWebViewContainer',
  'HEBWebViewContainer',
  'AlbertsonsWebViewContainer',
  'ChangeCartLocationContainer',
  'SwapProductContainer',
  'SearchStoreProductsContainer',
  'CompareCartsContainer',
  'PlanProductsSearchContainer',
  'ReviewIngredientsContainer',
  'ReviewRecipeDirectionsContainer',
] as const satisfies ScreenName[];

const CREATE_RECIPE_ROUTES = [
  'CreateRecipeNameContainer',
  'CreateRecipeAddIngredientContainer',
  'CreateRecipeAddIngredientContainerV2',
  'CreateRecipeAddStepContainerV2',
  'CreateRecipeIngredientsContainer',
  'CreateRecipeAddStepContainer',
  'CreateRecipeStepsContainer',
  'CreateRecipeMetaContainer',
  'CreateRecipeUploadImagesContainer',
  'CreateRecipeDescriptionContainer',
  'EditRecipeContainer',
  'MatchToRecipeDirectionsContainer',
  'ScanRecipeLoadingContainer',
] as const satisfies ScreenName[];

const CreateProductRoutes = [
  'CreateProductContainer',
  'CreateProductUploadImagesContainer',
  'CreateProductUploadNutritionImageContainer',
  'CreateProductClassifyContainer',
] as const satisfies ScreenName[];

const ProfileRoutes = [
  'SocialProfileContainer',
  'OnboardingChecklist',
  'OnboardingChecklistDetail',
  'InvoiceDetailsContainer',
  'ProductContainer',
  'HouseholdListContainer',
  'UserSettingsContainer',
  'AccountSettingsContainer',
  'SubstitutionSettingsContainer',
  'EditProfileContainer',
  'EditEmailContainer',
  'ChangePasswordContainer',
  'NotificationsSettingsContainer',
  'PreferencesContainer',
  'DietaryPreferencesContainer',
  'MealPlannerReminderContainer',
  'About',
  'Tutorials',
  'InviteToHouseholdContainer',
  'InvoiceListContainer',
  'RecipeWebView',
  'FilteredRecipeSetContainer',
  'CollectionContainer',
  'RecipeContainer',
  'PublisherRecipeListContainer',
  'HouseholdInviteCodeContainer',
  'HSAContainer',
  'ReviewsContainer',
] as const satisfies ScreenName[];

/** These can be opened from every tab, and then belong to that tab. */
const IN_EVERY_TAB = merge(ProfileRoutes, CartRoutes, ScanRoutes, StoreRoutes);

const PlanRoutes = [
  'PlanContainer',
  'PlanCategoryCollectionListContainer',
  'PlanCategorySearchContainer',
  'PlanRecipesSearchContainer',
  'SimpleCategoryProductsListContainer',
  'TemplatePlanListContainer',
  'TemplatePlanDetailContainer',
  'DietQuestionsContainer',
  'EditPlanMetaContainer',
  'SearchCollectionPlanProductsListContainer',
  'RecipeCollectionContainer',
  'BrowseRecipesContainer',
  'ArticleContainer',
  'RecipeThemeContainer',
  'RecipeAttributeContainer',
] as const satisfies ScreenName[];

export type TabName = 'Plan' | 'Shop' | 'Pantry' | 'Cook' | 'Profile';

export const INITIAL_TAB: TabName = 'Pantry';

/**
 * The tabs from left to right, each with the screens of its stack. The first one is the tab's start
 * screen.
 */
export const TAB_ROUTES = {
  Plan: merge(PlanRoutes, IN_EVERY_TAB),
  Shop: merge(
    [
      'ShoppingListContainer',
      'SearchNewItemsContainer',
      'PurchaseHistorySearchContainer',
      'SimpleCategoryProductsListContainer',
      'BarcodeScanner',
      'SearchCollectionPlanProductsListContainer',
    ],
    CreateProductRoutes,
    IN_EVERY_TAB,
  ),
  Pantry: merge(
    [
      'PurchaseSearchContainer',
      'PurchaseCategoryContainer',
      'PurchaseHistorySearchContainer',
      'AddNewProductsContainer',
      'CategoryProductsContainer',
      'SimpleCategoryProductsListContainer',
      'BarcodeScanner',
    ],
    CreateProductRoutes,
    IN_EVERY_TAB,
  ),
  Cook: merge(
    [
      'RecipeSearchContainer',
      'SimpleCategoryProductsListContainer',
      'RecipeCollectionContainer',
      'BrowseRecipesContainer',
      'ArticleContainer',
      'RecipeThemeContainer',
      'RecipeAttributeContainer',
      'ImportRecipeFromImageContainer',
      'RecipeFoundLoading',
    ],
    CREATE_RECIPE_ROUTES,
    IN_EVERY_TAB,
  ),
  Profile: merge(['SocialProfileContainer'], CreateProductRoutes, IN_EVERY_TAB),
} satisfies Record<TabName, ScreenName[]>;

export const ONBOARDING_ROUTES = merge(
  [
    'SearchStoreContainer',
    'ProductContainer',
    'ChoosePathContainer',
    'FindStoresContainer',
    'ConfirmNotConnectStoreContainer',
    'StoreListOnboarding',
    'ChoosePantryPathContainer',
    'DietQuestionsContainer',
    'HouseholdInviteCodeContainer',
    'HowToConnectStoreOnboardingContainer',
    'JoinHouseholdContainer',
    'BarcodeScannerOnboarding',
    'SelectProductsOnboarding',
    'SelectSpicesContainer',
  ],
  CreateProductRoutes,
  ScanRoutes,
  StoreRoutes,
);

/** The screens that cover the tabs. */
export const ROOT_ROUTES = merge(
  [
    'RecipeFilterContainer',
    'ProductFilterContainer',
    'ReportContainer',
    'ReportDetailsContainer',
    'JoinHouseholdContainer',
    'ProductContainer',
    'OfflinePlayContainer',
    'SelectProductsContainer',
    'SelectDislikedIngredientsContainer',
    'SearchCoreIngredientsContainer',
  ],
  CartRoutes,
  AuthRoutes,
  CREATE_RECIPE_ROUTES,
);

type Placed =
  | (typeof TAB_ROUTES)[TabName][number]
  | (typeof ONBOARDING_ROUTES | typeof ROOT_ROUTES)[number]
  // The first screens of the root stacks.
  | 'WelcomeContainer'
  | 'LoggedInScreen';

type Nothing<Names extends never> = Names;

/** Fails to compile when a screen is missing in all tables. The error names the screen. */
export type Unplaced = Nothing<Exclude<ScreenName, Placed>>;

export const TAB_NAMES = Object.keys(TAB_ROUTES) as TabName[];

const isTab = (name: string): name is TabName => name in TAB_ROUTES;

/**
 * Returns the tab in which to open a route that the current stack doesn't have: the tab that starts
 * with it, else the current tab, else the first tab that has it.
 */
export const tabOfRoute = (name: string, currentTab: TabName = INITIAL_TAB) => {
  if (isTab(name)) return name;
  const knows = (tab: TabName) => (TAB_ROUTES[tab] as string[]).includes(name);
  return (
    TAB_NAMES.find(tab => TAB_ROUTES[tab][0] === name) ??
    [currentTab, INITIAL_TAB, ...TAB_NAMES].find(knows)
  );
};
