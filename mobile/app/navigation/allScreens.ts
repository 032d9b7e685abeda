import { accountScreens } from '../accounts/routes';
import { articleScreens } from '../articleDetail/routes';
import { cartScreens } from '../cartDetail/routes';
import type { ScreenName } from '../core/navigation/routeParams';
import { invoiceScreens } from '../invoices/routes';
import { onboardingScreens } from '../onboarding/routes';
import { pantryScreens } from '../pantry/routes';
import { planScreens } from '../planDetail/routes';
import { planTemplateScreens } from '../planTemplates/routes';
import { productScreens } from '../productDetail/routes';
import { profileScreens } from '../profile/routes';
import { recipeAuthoringScreens } from '../recipeAuthoring/routes';
import { recipeDetailScreens } from '../recipeDetail/routes';
import { recipeSearchScreens } from '../recipeSearch/routes';
import { reviewsScreens } from '../reviews/routes';
import { scanningScreens } from '../scanning/routes';
import { shoppingScreens } from '../shopping/routes';
import { storeScreens } from '../stores/routes';
import { sharedScreens } from './routes';

/** The screen for each route name. */
export const SCREENS = {
  ...accountScreens,
  ...articleScreens,
  ...cartScreens,
  ...invoiceScreens,
  ...onboardingScreens,
  ...pantryScreens,
  ...planScreens,
  ...planTemplateScreens,
  ...productScreens,
  ...profileScreens,
  ...recipeAuthoringScreens,
  ...recipeDetailScreens,
  ...reviewsScreens,
  ...recipeSearchScreens,
  ...scanningScreens,
  ...sharedScreens,
  ...shoppingScreens,
  ...storeScreens,
} satisfies { [Route in ScreenName]: unknown };
