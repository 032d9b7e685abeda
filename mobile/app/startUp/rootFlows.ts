import { rootAuth } from '../accounts/flows/authFlows';
import { rootHousehold } from '../accounts/flows/householdFlows';
import { rootLocation } from '../accounts/flows/locationFlows';
import { rootProfile } from '../accounts/flows/profileFlows';
import { rootSearches } from '../accounts/flows/searchFlows';
import { rootTutorials } from '../core/analytics/trackingFlows';
import { rootChanges } from '../core/data/connection';
import { rootNavigation } from '../core/navigation/navigationFlows';
import type { Root } from '../core/session/configureStore';
import { rootWebsockets } from '../core/websocket/generalChannel';
import { rootBadges } from '../navigation/flows/badgeFlows';
import { rootDynamicLinks } from '../navigation/flows/linkFlows';
import { rootPushNotifications } from '../navigation/flows/notificationFlows';
import { rootSplashScreen } from '../navigation/flows/splashScreenFlows';
import { rootOnboarding } from '../onboarding/flows/onboardingFlows';
import { rootShowcase } from '../onboarding/flows/showcaseFlows';
import { rootPurchases } from '../pantry/flows/purchaseFlows';
import { rootPlans } from '../planDetail/flows/planFlows';
import { rootRecipes } from '../recipes/flows/recipeFlows';
import { rootBackgroundTasks } from '../retailers/flows/backgroundTasks';
import { rootStores } from '../retailers/flows/storeFlows';
import { rootCookedRecipes } from '../reviews/flows/cookedRecipeFlows';
import { rootShopping } from '../shopping/flows/shoppingFlows';
import { rootUpdate } from './updateFlows';

/** The sagas that run for as long as the application does. */
export const ROOTS: readonly Root[] = [
  rootRecipes,
  rootCookedRecipes,
  rootTutorials,
  rootPushNotifications,
  rootShopping,
  rootChanges,
  rootDynamicLinks,
  rootOnboarding,
  rootAuth,
  rootProfile,
  rootSearches,
  rootLocation,
  rootPlans,
  rootUpdate,
  rootHousehold,
  rootPurchases,
  rootStores,
  rootNavigation,
  rootSplashScreen,
  rootShowcase,
  rootWebsockets,
  rootBadges,
  rootBackgroundTasks,
];
