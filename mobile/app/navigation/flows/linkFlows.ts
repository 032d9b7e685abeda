import { all, call, delay, put, take, takeLatest } from 'typed-redux-saga';
import {
  CLICKED_DYNAMIC_LINK,
  HANDLE_FIRST_STEP_LINK,
  HANDLE_IMPORT_RECIPE_LINK,
  HANDLE_NOTIFICATION_LINK,
  HANDLE_PRODUCT_LINK,
  HANDLE_RECIPE_LINK,
  HANDLE_TEMPLATE_PLAN_LINK,
  LOGIN,
  RECEIVED_RESET_PASSWORD,
} from '../../core/actions/actionTypes';
import {
  consumedHouseholdInvitation,
  RECEIVED_HOUSEHOLD_INVIATION,
  type receivedHouseholdInvitation,
} from '../../core/actions/householdInvitationActions';
import type {
  clickedDynamicLink as clicked,
  openFirstStepLink,
  openImportRecipeLink,
  openNotificationLink,
  openPlanTemplateLink,
  openProductLink,
  openRecipeLink,
  receivedResetPassword,
} from '../../core/actions/linkActions';
import { track } from '../../core/analytics/track';
import { DYNAMIC_LINK_CLICK_MUTATION } from '../../core/analytics/usageCatalog';
import { report, send } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import { onEach } from '../../core/store/onEach';
import { ToastService } from '../../core/toast/toastService';
import { knownUser } from '../../core/user/currentUser';
import { addressIn } from '../../core/utils/webAddress';
import { OPEN_SHARED_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { OPEN_SHARED_PRODUCT_MUTATION } from '../../products/catalog/productsCatalog';
import { openRecipeImport } from '../../recipes/openRecipeImport';
import { handleNotification } from './notificationFlows';
import { promptDynamicLinkCookedRecipe } from './promptDynamicLinkCookedRecipe';
import { untilTabsOpen } from './untilTabsOpen';

const LOOK_FOR_SCREENS_MS = 100;

/** The start screen opens the next screen by itself, so anything above it would be replaced. */
const isPastStart = () => {
  const screen = currentScreenName();
  return screen !== undefined && screen !== 'LoggedInScreen';
};

/**
 * Who has to sign in first may open several links before. Then only the last one of each kind
 * counts.
 */
const onLatest = <Link extends { type: string }>(
  type: Link['type'],
  open: (link: Link) => unknown,
) =>
  takeLatest<Link>(type, function* (link) {
    try {
      yield* call(open, link);
    } catch (error) {
      logError(error);
    }
  });

/** Handles the links of one kind, each as soon as its screen can open in the tabs. */
const inTabs = <Link extends { type: string }>(type: Link['type'], open: (link: Link) => unknown) =>
  onLatest<Link>(type, function* (link) {
    yield* untilTabsOpen();
    yield* call(open, link);
  });

function openRecipe({ payload }: ReturnType<typeof openRecipeLink>) {
  const { recipeId, title, publisher, cooked } = payload;
  track('CLICKED_DYMANIC_RECIPE_LINK', { recipe_id: recipeId, title, publisher });
  if (cooked) promptDynamicLinkCookedRecipe(recipeId);
  NavigationService.navigate('RecipeContainer', { recipe: { id: recipeId } });
}

function* openProduct({ payload }: ReturnType<typeof openProductLink>) {
  const { productId, key, title } = payload;
  track('CLICKED_DYNAMIC_PRODUCT_LINK', { product_id: productId, title });
  if (key && !(yield* call(() => send(OPEN_SHARED_PRODUCT_MUTATION, { productId, key })))) return;
  NavigationService.navigate('ProductContainer', { node: { product: { id: productId } } });
}

function* openTemplatePlan({ payload }: ReturnType<typeof openPlanTemplateLink>) {
  const { planId, key } = payload;
  track('CLICKED_DYMANIC_TEMPLATE_PLAN_LINK', { plan_id: planId });
  if (key && !(yield* call(() => send(OPEN_SHARED_PLAN_MUTATION, { planId, key })))) return;
  NavigationService.openAbove('PlanContainer', ['TemplatePlanDetailContainer', { planId }]);
}

function* openNotification({ payload }: ReturnType<typeof openNotificationLink>) {
  yield* call(handleNotification, payload.notification);
}

function* openFirstStep({ payload }: ReturnType<typeof openFirstStepLink>) {
  const { startStep } = yield* call(() => import('../../onboarding/checklist/startStep'));
  startStep(payload.step);
}

function openImportRecipe({ payload }: ReturnType<typeof openImportRecipeLink>) {
  NavigationService.navigate('RecipeSearchContainer');
  // Browsers share the page's title together with its address.
  openRecipeImport(addressIn(payload.url) ?? payload.url);
}

/**
 * While the start screen is open, it waits for this action before it continues. Later, the action
 * would only lead back to the tabs.
 */
function* consumeInvitation() {
  if (!isPastStart()) yield* put(consumedHouseholdInvitation());
}

function* openHouseholdInvitation({ payload: id }: ReturnType<typeof receivedHouseholdInvitation>) {
  try {
    if (!knownUser() || !isPastStart()) yield* take(LOGIN);
    if (knownUser()?.household?.id === id) {
      ToastService.showToast('You already belong to that household.');
      yield* consumeInvitation();
    } else {
      NavigationService.navigate('JoinHouseholdContainer', { household: { id } });
    }
  } catch (error) {
    logError(error);
    yield* consumeInvitation();
  }
}

function* openSetNewPasswordFlow() {
  yield* onEach<ReturnType<typeof receivedResetPassword>>(
    RECEIVED_RESET_PASSWORD,
    function* ({ payload: { token, uid } }) {
      while (!isPastStart()) yield* delay(LOOK_FOR_SCREENS_MS);
      NavigationService.navigate('SetNewPasswordContainer', { token, uid });
    },
  );
}

function* clickedDynamicLink() {
  yield* onEach<ReturnType<typeof clicked>>(CLICKED_DYNAMIC_LINK, function* ({ payload }) {
    while (!knownUser()) yield* take(LOGIN);
    const { rawUrl } = payload;
    yield* call(() => report(DYNAMIC_LINK_CLICK_MUTATION, { rawUrl }));
  });
}

/**
 * Handles links from outside. A link that needs a signed-in user waits until somebody has signed
 * in.
 */
export function* rootDynamicLinks() {
  yield* all([
    inTabs(HANDLE_RECIPE_LINK, openRecipe),
    inTabs(HANDLE_PRODUCT_LINK, openProduct),
    inTabs(HANDLE_TEMPLATE_PLAN_LINK, openTemplatePlan),
    inTabs(HANDLE_NOTIFICATION_LINK, openNotification),
    inTabs(HANDLE_FIRST_STEP_LINK, openFirstStep),
    inTabs(HANDLE_IMPORT_RECIPE_LINK, openImportRecipe),
    onLatest(RECEIVED_HOUSEHOLD_INVIATION, openHouseholdInvitation),
    call(openSetNewPasswordFlow),
    call(clickedDynamicLink),
  ]);
}
