import type { HeldStore, ScreenTable } from '../core/navigation/routeParams';

type HeldRetailer = HeldStore & {
  url?: string | null;
  loginUrl?: string | null;
  locationsAvailable?: boolean | null;
  nativeWebviewConnectEnabled?: boolean | null;
  nativeWebviewImportEnabled?: boolean | null;
  importOnline?: boolean | null;
  importInstore?: boolean | null;
  shoppingCartEnabled?: boolean | null;
};

/** The parameters that each screen of a store's sign-in passes on to the next one. */
type StoreLogin = {
  /** The retailer, with what is known of the user's account there. */
  store: HeldRetailer & { storeConnectionId?: string; credentialsStatus?: string | null };
  storeConnectionId?: string;
  storeLocation?: { id: string };
  skipConnecting?: boolean;
  cartTransfer?: boolean;
  onStoreConnected?: () => void;
  autoFocus?: boolean;
  updatingConnection?: boolean;
  /** True if the account is connected already and only its sign-in is renewed. */
  updatingCredentials?: boolean;
  importingFromShoppingList?: boolean;
  orderIdsFromWebView?: string[];
  onboarding?: boolean;
};

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    SearchStoreContainer: undefined;
    StoreDetailsContainer: { storeConnectionId: string };
    ConnectStoreContainer: StoreLogin;
    ConnectingStoreContainer: StoreLogin;
    StoreLocationListContainer: StoreLogin;
    StoreLoginWebViewContainer: StoreLogin;
    StoreSettingsContainer: { storeConnectionId: string };
    StoreWebview: { store: HeldRetailer };
    StoreListContainer: undefined;
    SetPreferredStoreContainer: undefined;
    HowToConnectStoreContainer: { store: HeldRetailer };
    HowToConnectStoreOnboardingContainer: { store: HeldRetailer };
    RemoveStorePurchasesContainer: {
      storeConnection: {
        connectionId: number;
        storeName?: string | null;
        store?: HeldStore | null;
      };
    };
  }
}

export const storeScreens = {
  ConnectingStoreContainer: () => import('./screens/ConnectingStoreContainer'),
  ConnectStoreContainer: () => import('./screens/ConnectStoreContainer'),
  FindStoresContainer: () => import('./screens/FindStoresContainer'),
  HowToConnectStoreContainer: () => import('./screens/HowToConnectStoreContainer'),
  HowToConnectStoreOnboardingContainer: () => import('./screens/HowToConnectStoreContainer'),
  RemoveStorePurchasesContainer: () => import('./screens/RemoveStorePurchasesContainer'),
  SearchStoreContainer: () => import('./screens/SearchStoreContainer'),
  SetPreferredStoreContainer: () => import('./screens/SetPreferredStoreContainer'),
  StoreDetailsContainer: () => import('./screens/StoreDetailsContainer'),
  StoreListContainer: () => import('./screens/StoreListContainer'),
  StoreListOnboarding: () => import('./screens/StoreListOnboarding'),
  StoreLocationListContainer: () => import('./screens/StoreLocationListContainer'),
  StoreLoginWebViewContainer: () => import('./screens/StoreLoginWebViewContainer'),
  StoreSettingsContainer: () => import('./screens/StoreSettingsContainer'),
  StoreWebview: () => import('./screens/StoreWebview'),
} satisfies ScreenTable;
