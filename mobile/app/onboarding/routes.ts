import type { ScreenTable } from '../core/navigation/routeParams';
import type { ChecklistStep } from '../core/onboarding/checklistItems';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    ChoosePathContainer: undefined;
    FindStoresContainer: undefined;
    ConfirmNotConnectStoreContainer: undefined;
    StoreListOnboarding: { zipCode?: string } | undefined;
    ChoosePantryPathContainer:
      | { cameFromTabs?: boolean; title?: string; headerSubtitle?: string; subtitle?: string }
      | undefined;
    BarcodeScannerOnboarding: { onboarding?: boolean } | undefined;
    SelectProductsOnboarding: { onboarding?: boolean } | undefined;
    SelectProductsContainer: { onboarding?: boolean } | undefined;
    SelectSpicesContainer: undefined;
    OnboardingChecklist: undefined;
    OnboardingChecklistDetail: { step: ChecklistStep };
    Tutorials: undefined;
  }
}

export const onboardingScreens = {
  ChoosePantryPathContainer: () => import('./screens/ChoosePantryPathContainer'),
  ChoosePathContainer: () => import('./screens/ChoosePathContainer'),
  ConfirmNotConnectStoreContainer: () => import('./screens/ConfirmNotConnectStoreContainer'),
  OnboardingChecklist: () => import('./screens/OnboardingChecklist'),
  OnboardingChecklistDetail: () => import('./screens/OnboardingChecklistDetail'),
  SelectProductsContainer: () => import('./screens/SelectProductsContainer'),
  SelectProductsOnboarding: () => import('./screens/SelectProductsContainer'),
  SelectSpicesContainer: () => import('./screens/SelectSpicesContainer'),
  Tutorials: () => import('./screens/Tutorials'),
} satisfies ScreenTable;
