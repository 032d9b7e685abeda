import type { HeldStore, ScreenTable } from '../core/navigation/routeParams';

/** What a store's log-in is opened with and hands on from step to step. */
type StoreLogin = {
  /** With what is known of the user's account there. */
  store: HeldStore & {
    storeConnectionId?: string;
    credentialsStatus?: string | null;
    loginUrl?: string | null;
    locationsAvailable?: boolean | null;
  };
  storeConnectionId?: string;
  storeLocation?: { id: string; name?: string | null };
  skipConnecting?: boolean;
  cartTransfer?: boolean;
  onStoreConnected?: () => void;
  autoFocus?: boolean;
  updatingConnection?: boolean;
  /** The account is connected, and its sign-in is renewed. */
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
    StoreWebview: { store: HeldStore };
    StoreListContainer: undefined;
    SetPreferredStoreContainer: undefined;
    HowToConnectStoreContainer: undefined;
    RemoveStorePurchasesContainer: {
      storeConnection: {
        connectionId: string;
        storeName?: string | null;
        store?: HeldStore | null;
      };
    };
  }
}

export const storeScreens: ScreenTable = {
  StoreLoginWebViewContainer: () => import('./screens/StoreLoginWebViewContainer'),
};
