import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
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
    SelectProductsContainer: { onboarding?: boolean } | undefined;
    SelectSpicesContainer: undefined;
    OnboardingChecklist: undefined;
    OnboardingChecklistDetail: { fromChecklistItem?: string } | undefined;
    Tutorials: undefined;
  }
}

export const onboardingScreens: ScreenTable = {
  ChoosePantryPathContainer: () => import('./screens/ChoosePantryPathContainer'),
  ChoosePathContainer: () => import('./screens/ChoosePathContainer'),
  ConfirmNotConnectStoreContainer: () => import('./screens/ConfirmNotConnectStoreContainer'),
  SelectProductsContainer: () => import('./screens/SelectProductsContainer'),
  SelectProductsOnboarding: () => import('./screens/SelectProductsContainer'),
  SelectSpicesContainer: () => import('./screens/SelectSpicesContainer'),
};
