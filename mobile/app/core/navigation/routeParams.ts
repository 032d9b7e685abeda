import type { RouteProp } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import type { Report } from '../reports/reportCatalog';
import type { ReportType } from '../reports/reportOptions';

/** A record that the opener holds already; the screen shows it at once and reads the rest by id. */
type Held = { id: string };

/** A purchase, a cart line or nothing but the product itself. */
type ProductHolder = { id?: string; status?: string; product: Held };

type PantryCategory = Held & {
  name: string;
  isDefault: boolean;
  isActive: boolean;
  position: number | null;
};

/** A product as it was read, for the form that changes its details. */
type EditableProduct = Held & {
  productName: string;
  brand?: string | null;
  weight?: number | null;
  quantityInGramsOrMl?: number | null;
  defaultUnit?: { name: string; unitType?: 'MASS' | 'VOLUME' | null } | null;
};

/** Where the pressed recipe card stands, for the recipe screen's opening. */
export type RecipeCardMeasures = {
  pageX: number;
  pageY: number;
  width: number;
  height: number;
  zoomInTransition?: boolean;
};

type Nested = { screen?: string; params?: object; initial?: boolean } | undefined;

type CreateRecipeStep = { recipeId?: string; cameFromEdit?: boolean } | undefined;

/** The store with what is known of the user's account there. */
type HeldStore = Held & {
  name?: string;
  imageLink?: string | null;
  storeConnectionId?: string;
  credentialsStatus?: string | null;
};

type StoreLogin = {
  store: HeldStore;
  storeConnectionId?: string;
  storeLocation?: Held;
  skipConnecting?: boolean;
  cartTransfer?: boolean;
  onStoreConnected?: () => void;
  autoFocus?: boolean;
  updatingConnection?: boolean;
  importingFromShoppingList?: boolean;
  orderIdsFromWebView?: string[];
  onboarding?: boolean;
};

type CartTransfer = { cart: Held; proceedOnStoreConnectError?: boolean };

type ProductFromPhotos = {
  barcodeScanUpc?: string;
  createPurchase?: boolean;
  onCreateProductMetaStepFinished?: (product: Held) => void;
};

/** Every route of the application with what its screen reads from `route.params`. */
type ScreenParams = {
  // root stack
  LoggedInScreen: undefined;
  TabNavWithPlan: Nested;
  TabNav: Nested;
  Onboarding: Nested;
  RecipeFilterContainer: { filterReducerName?: string; expanded?: boolean } | undefined;
  ProductFilterContainer: { filterReducerName?: string } | undefined;
  ReportContainer: { type: ReportType; id: string; additionalParams?: Report };
  ReportDetailsContainer: {
    title?: string;
    detailsRequred?: boolean;
    sendReport: (report: { detail: string }) => Promise<void>;
  };
  OfflinePlayContainer: undefined;
  SelectProductsContainer: { onboarding?: boolean } | undefined;
  SelectDislikedIngredientsContainer: { filterReducerName?: string } | undefined;
  SearchCoreIngredientsContainer: { filterReducerName?: string } | undefined;

  // tabs
  Plan: Nested;
  Shop: Nested;
  Pantry: Nested;
  Cook: Nested;
  Profile: Nested;

  // signing in
  WelcomeContainer: undefined;
  RegisterContainer: undefined;
  LoginContainer: undefined;
  ResetPasswordContainer: undefined;
  EnterPasswordResetCodeContainer: { email: string };
  SetNewPasswordContainer:
    | { email?: string; resetCode?: string; token?: string; uid?: string }
    | undefined;

  // profile, settings, household
  SocialProfileContainer: { socialProfileUserId?: string } | undefined;
  UserSettingsContainer: undefined;
  AccountSettingsContainer: undefined;
  SubstitutionSettingsContainer: undefined;
  EditProfileContainer: undefined;
  EditEmailContainer: { email?: string } | undefined;
  ChangePasswordContainer: undefined;
  NotificationsSettingsContainer: undefined;
  PreferencesContainer: undefined;
  DietaryPreferencesContainer: { filterReducerName?: string } | undefined;
  MealPlannerReminderContainer: undefined;
  About: undefined;
  HSAContainer: undefined;
  HouseholdListContainer: undefined;
  InviteToHouseholdContainer: undefined;
  HouseholdInviteCodeContainer: { onboarding?: boolean } | undefined;
  JoinHouseholdContainer: { household?: Held; onboarding?: boolean } | undefined;
  WebViewContainer: { url?: string; onUnmount?: () => void } | undefined;

  // first run, checklist, tutorials
  ChoosePathContainer: undefined;
  FindStoresContainer: undefined;
  ConfirmNotConnectStoreContainer: undefined;
  StoreListOnboarding: { zipCode?: string } | undefined;
  ChoosePantryPathContainer:
    | { cameFromTabs?: boolean; title?: string; headerSubtitle?: string; subtitle?: string }
    | undefined;
  HowToConnectStoreOnboardingContainer: undefined;
  BarcodeScannerOnboarding: { onboarding?: boolean } | undefined;
  SelectProductsOnboarding: { onboarding?: boolean } | undefined;
  SelectSpicesContainer: undefined;
  OnboardingChecklist: undefined;
  OnboardingChecklistDetail: { fromChecklistItem?: string } | undefined;
  Tutorials: undefined;

  // products
  ProductContainer: {
    node: ProductHolder;
    onSwapProduct?: () => Promise<boolean>;
    notCandidate?: boolean;
  };
  SimpleCategoryProductsListContainer: { title?: string; subcategories?: string[] } | undefined;
  CreateProductContainer:
    | {
        product?: EditableProduct;
        createFlow?: boolean;
        barcodeScanUpc?: string;
        createPurchase?: boolean;
        createSlItem?: boolean;
        onCreate?: () => void;
        onCreateProductMetaStepFinished?: (product: Held) => void;
      }
    | undefined;
  CreateProductUploadImagesContainer: {
    node: ProductHolder;
    product?: Held;
    createFlow?: boolean;
    skipClassifyStep?: boolean;
    onCreate?: () => void;
    onUpload?: () => void;
    onBack?: () => void;
  };
  CreateProductUploadNutritionImageContainer: {
    node: ProductHolder;
    createFlow?: boolean;
    onBack?: () => void;
  };
  CreateProductClassifyContainer: {
    node: ProductHolder;
    cameFromPantry?: boolean;
    refetch?: () => Promise<unknown>;
  };

  // pantry
  PurchaseSearchContainer: { skipIntroModal?: boolean } | undefined;
  PurchaseCategoryContainer: { category: { node: PantryCategory } };
  PurchaseHistorySearchContainer: undefined;
  AddNewProductsContainer: { searchTerm?: string } | undefined;
  CategoryProductsContainer: { category?: string; resetSearch?: () => void } | undefined;

  // scanning
  BarcodeScanner: { scanType?: string } | undefined;
  SimpleBarcodeScanner: {
    onProductScanned?: (product: Held, code: string) => void;
    onNoProduct?: (code: string) => void;
    skipSaveScan?: boolean;
  };
  ScanReceiptContainer: { onboarding?: boolean } | undefined;
  ScanReceiptLoadingContainer: { images: string[]; onboarding?: boolean };
  ScanProductContainer: ProductFromPhotos | undefined;
  ScanProductLoadingContainer: ProductFromPhotos & { images: string[] };
  ReviewReceiptContainer: { invoiceId: string; onboarding?: boolean };
  ImportReceiptItemsContainer: { invoiceId?: string; onboarding?: boolean } | undefined;
  ImportPurchasesContainer: { onboarding?: boolean } | undefined;

  // stores, invoices
  SearchStoreContainer: undefined;
  StoreDetailsContainer: { storeConnectionId: string };
  ConnectStoreContainer: StoreLogin;
  ConnectingStoreContainer: StoreLogin;
  StoreLocationListContainer: StoreLogin;
  StoreLoginWebViewContainer: StoreLogin;
  StoreSettingsContainer: { storeConnectionId: string };
  StoreWebview: { store: Held };
  StoreListContainer: undefined;
  SetPreferredStoreContainer: undefined;
  HowToConnectStoreContainer: undefined;
  RemoveStorePurchasesContainer: { storeConnection: Held };
  InvoiceListContainer: undefined;
  InvoiceDetailsContainer: { invoice: Held };

  // shopping list, carts
  ShoppingListContainer: undefined;
  SearchNewItemsContainer: undefined;
  CartContainer: { cartId: string; storeImageLink?: string };
  EnterDeliveryAddressContainer: { cartId: string; deliveryAddress?: Held };
  TargetWebViewContainer: CartTransfer;
  KrogerWebViewContainer: CartTransfer;
  WalmartWebViewContainer: CartTransfer;
  WalmartNativeContainer: CartTransfer;
  MeijerWebViewContainer: CartTransfer;
  FoodLionWebViewContainer: CartTransfer;
  HEBWebViewContainer: CartTransfer;
  AlbertsonsWebViewContainer: CartTransfer;
  ChangeCartLocationContainer: { cart: Held };
  SwapProductContainer: {
    cartId: string;
    cart: Held;
    item: { node: { id?: string; isMissing?: boolean } };
    slItem?: Held;
    slItemName?: string;
    formattedQuantity?: string;
    searchQuery?: string;
  };
  SearchStoreProductsContainer: { cartId: string; storeId?: string; defaultStore?: boolean };
  CompareCartsContainer: undefined;

  // recipes, articles
  RecipeSearchContainer:
    | { currentTab?: string; searchTerm?: string; filterReducerName?: string }
    | undefined;
  RecipeContainer: {
    recipe: Held & { title?: string; publisher?: string };
    measures?: RecipeCardMeasures;
    scaleFactor?: number;
    cameFromEditContainer?: boolean;
  };
  RecipeWebView: { recipe?: Held; url?: string } | undefined;
  PublisherRecipeListContainer: { publisher?: string } | undefined;
  RecipeCollectionContainer: { collection?: { id?: string; name?: string } } | undefined;
  FilteredRecipeSetContainer: { title?: string; setType?: string } | undefined;
  CollectionContainer: { collection?: Held } | undefined;
  ReviewsContainer: { recipeId?: string; planId?: string; productId?: string } | undefined;
  BrowseRecipesContainer: undefined;
  ArticleContainer: { node: { urlSlug: string } };
  RecipeThemeContainer: { theme?: string; name?: string } | undefined;
  RecipeAttributeContainer: { theme?: string; name?: string } | undefined;

  // writing and importing recipes
  CreateRecipeNameContainer: { recipe?: Held; cameFromEdit?: boolean } | undefined;
  CreateRecipeAddIngredientContainer: CreateRecipeStep;
  CreateRecipeAddIngredientContainerV2: CreateRecipeStep;
  CreateRecipeAddStepContainerV2: CreateRecipeStep;
  CreateRecipeIngredientsContainer: CreateRecipeStep;
  CreateRecipeAddStepContainer: CreateRecipeStep;
  CreateRecipeStepsContainer: CreateRecipeStep;
  CreateRecipeMetaContainer: CreateRecipeStep;
  CreateRecipeUploadImagesContainer: CreateRecipeStep;
  CreateRecipeDescriptionContainer: CreateRecipeStep;
  EditRecipeContainer: CreateRecipeStep;
  MatchToRecipeDirectionsContainer: CreateRecipeStep;
  ImportRecipeFromImageContainer: undefined;
  ScanRecipeLoadingContainer: { images: string[] };
  RecipeFoundLoading: { recipeId?: string } | undefined;
  ReviewIngredientsContainer: {
    recipeId: string;
    navFrom?: string;
    cameFromEditContainer?: boolean;
    refreshOnBack?: () => void;
  };
  ReviewRecipeDirectionsContainer: { recipeId: string };

  // meal plans
  PlanContainer: undefined;
  PlanCategoryCollectionListContainer: { category?: Held } | undefined;
  PlanCategorySearchContainer: { category?: Held } | undefined;
  PlanRecipesSearchContainer: { filterReducerName?: string } | undefined;
  PlanProductsSearchContainer: { addingTo?: string; cart?: Held; initialTab?: string } | undefined;
  SearchCollectionPlanProductsListContainer: { collection?: Held } | undefined;
  TemplatePlanListContainer: undefined;
  TemplatePlanDetailContainer: { planId?: string; plan?: Held };
  DietQuestionsContainer: { cameFromTabs?: boolean; backEnabled?: boolean } | undefined;
  EditPlanMetaContainer: { plan?: Held } | undefined;
};

/** What the navigation itself reads, whatever the screen. */
export type ShellParams = {
  /** The tab bar hides for this screen and those above it (`false` shows it again). */
  hideTabNav?: boolean;
  ignoreHideTabs?: boolean;
  skipAnimation?: boolean;
  skipOpenAnimation?: boolean;
};

type WithShellParams<Params> = [Params] extends [undefined]
  ? ShellParams | undefined
  : Params extends object
    ? Params & ShellParams
    : Params;

export type RouteParams = {
  [Route in keyof ScreenParams]: WithShellParams<ScreenParams[Route]>;
};

export type RouteName = keyof RouteParams;

/** The parameters of a call that opens `Route`: left out only where the screen needs none. */
export type RouteArguments<Route extends RouteName> = undefined extends RouteParams[Route]
  ? [params?: RouteParams[Route]]
  : [params: RouteParams[Route]];

export type ScreenProps<Route extends RouteName> = {
  navigation: StackNavigationProp<RouteParams, Route>;
  route: RouteProp<RouteParams, Route>;
};

/**
 * A feature's screens by route name, each loaded when it is first shown:
 * `LoginContainer: () => require('./screens/LoginContainer').default`
 */
export type ScreenTable = {
  [Route in RouteName]?: () => ComponentType<ScreenProps<Route>>;
};
