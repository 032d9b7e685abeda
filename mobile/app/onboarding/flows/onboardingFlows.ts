import { buffers, eventChannel } from 'redux-saga';
import { all, call, delay, put, race, select, take, takeLatest } from 'typed-redux-saga';
import {
  APP_CRASHED,
  LOGIN,
  LOGOUT,
  SCREEN_CHANGED,
  SCREEN_CHANGED_BACK,
} from '../../core/actions/actionTypes';
import {
  CONSUMED_HOUSEHOLD_INVIATION,
  RECEIVED_HOUSEHOLD_INVIATION,
} from '../../core/actions/householdInvitationActions';
import {
  completeOnboardingStep,
  disableSelectProductsIntroModal,
  selectProductsIntroModalVisible,
  startOnboardingStep,
} from '../../core/actions/onboardingActions';
import { client } from '../../core/graphql/client';
import { USER_QUERY } from '../../core/graphql/userCatalog';
import { logError } from '../../core/logging/log';
import { NavigationService, navToTabs } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import {
  completeOnboardingMutation,
  completeOnce,
  getCurrentOnboardingStatus,
} from '../../core/onboarding/onboardingProgress';
import type { OnboardingStep } from '../../core/onboarding/onboardingSteps';
import { onEach } from '../../core/store/onEach';
import type { RootState } from '../../core/store/state';
import { fetchUser, isAdmin, knownUser } from '../../core/user/currentUser';
import { shownPurchases } from '../../pantry/catalog/cachedPurchases';
import type { StepAction } from './askUser';
import { completeEnableCookNowOnboardingFlow, cookFlow } from './cookFlows';
import { addRemovePantryIntroFlow, pantryIntroFlow } from './pantryIntroFlows';
import { planTutorialFlows } from './planTutorialFlows';
import { rateAppFlow } from './rateAppFlow';
import { reviewYourCartFlow } from './reviewYourCartFlow';

const startOf = (step: OnboardingStep) => startOnboardingStep(step).type;
const completionOf = (step: OnboardingStep) => completeOnboardingStep(step).type;

const isBackOnStartScreen = (action: { type: string }) =>
  action.type === SCREEN_CHANGED_BACK &&
  (action as ScreenChange).payload.screenName === 'LoggedInScreen';

/** Waits until the user has answered or left the invitation, or the session has ended. */
const answerToInvitation = () =>
  race({
    consumed: take(CONSUMED_HOUSEHOLD_INVIATION),
    left: take(isBackOnStartScreen),
    ended: take([LOGOUT, APP_CRASHED]),
  });

/** In every session, leads the user from the start screen to the first real screen. */
function* handleOnboardingFlow() {
  while (true) {
    const { type } = yield* take([LOGIN, RECEIVED_HOUSEHOLD_INVIATION]);
    if (type === RECEIVED_HOUSEHOLD_INVIATION) {
      const { left, ended } = yield* answerToInvitation();
      if (ended) continue;
      if (left) yield* put(startOnboardingStep('CHOOSE_ONBOARDING_PATH'));
    } else {
      yield* put(startOnboardingStep('CHOOSE_ONBOARDING_PATH'));
    }
    yield* take([LOGOUT, APP_CRASHED]);
  }
}

function* handleOnboardingInvitedToHouseholdFlow() {
  yield* onEach(
    RECEIVED_HOUSEHOLD_INVIATION,
    function* () {
      const { consumed } = yield* answerToInvitation();
      if (!consumed) return;
      yield* call(fetchUser);
      yield* put(startOnboardingStep('CHOOSE_ONBOARDING_PATH'));
    },
    navToTabs,
  );
}

/**
 * A pantry with food needs no set-up, even if the step isn't recorded: the admin may have inherited
 * the household, or lost the connection at the end of the set-up. The known number can be older than
 * the first food.
 */
const isPantrySetUp = () =>
  !!getCurrentOnboardingStatus().selectProducts ||
  !!knownUser()?.household?.pantryCount ||
  shownPurchases().length > 0;

/** The others don't set up a household, and who has begun goes on in the tabs. */
const isPathKnown = () =>
  !!getCurrentOnboardingStatus().chooseOnboardingPath || !isAdmin() || isPantrySetUp();

const userChanges = () =>
  eventChannel<true>(
    emit => client.cache.watch({ query: USER_QUERY, optimistic: true, callback: () => emit(true) }),
    buffers.sliding(1),
  );

/** Waits until the first question is on screen although it has been answered on another device. */
function* answerElsewhere() {
  const changes = yield* call(userChanges);
  try {
    while (currentScreenName() !== 'ChoosePathContainer' || !isPathKnown()) {
      yield* race([take(changes), take(SCREEN_CHANGED_BACK)]);
    }
    return true;
  } finally {
    changes.close();
  }
}

function* choosePathFlow() {
  yield* takeLatest(startOf('CHOOSE_ONBOARDING_PATH'), choosePathTask);
}

function* choosePathTask({ payload }: StepAction<{ forceTrigger?: boolean }>) {
  try {
    // All flows of the session start at this moment. Presses are answered before the tabs render.
    const { ended } = yield* race({ othersHaveStarted: delay(0), ended: take(LOGOUT) });
    if (ended) return;
    const isAskedAgain = !!payload?.forceTrigger;
    if (isPathKnown() && !isAskedAgain) {
      // The plan waits for this step before it offers its own introduction.
      if (isAdmin()) completeOnce('CHOOSE_ONBOARDING_PATH').catch(logError);
      navToTabs();
      return;
    }
    NavigationService.changeStack('Onboarding', 'ChoosePathContainer');
    const { completion, isAnswered } = yield* race({
      completion: take<StepAction<{ path?: string }>>(completionOf('CHOOSE_ONBOARDING_PATH')),
      ...(!isAskedAgain && { isAnswered: call(answerElsewhere) }),
      loggedOut: take(LOGOUT),
    });
    if (isAnswered) navToTabs();
    if (!completion) return;
    const path = completion.payload?.path;
    const extraData = path ? JSON.stringify({ path }) : null;
    yield* call(() => completeOnboardingMutation('CHOOSE_ONBOARDING_PATH', true, extraData));
  } catch (error) {
    logError(error);
    navToTabs();
  }
}

/** When the pantry opens, asks an admin to set it up, or else shows its introduction. */
function* selectProductsFlow() {
  const isStart = ({ type }: { type: string }) => type === startOf('SELECT_PRODUCTS');

  yield* onEach<ScreenChange | StepAction<undefined>>(
    [SCREEN_CHANGED, SCREEN_CHANGED_BACK, startOf('SELECT_PRODUCTS')],
    function* (action) {
      const screen = (action as ScreenChange).payload;
      const isPantry = screen?.screenName === 'PurchaseSearchContainer';
      if (!isPantry && !isStart(action)) return;

      const {
        selectProductsIntroModalDisabled: isBeingRecorded,
        selectProductsIntroModalVisible: isAsking,
      } = yield* select(({ onboardingProps }: RootState) => onboardingProps);
      const isSetUp = isPantrySetUp();
      // The user may have joined another household since, or a housemate has filled the pantry.
      if (isAsking && (isSetUp || !isAdmin())) yield* put(selectProductsIntroModalVisible(false));
      if (!isAdmin()) return;

      const { skipIntroModal } = (screen?.params ?? {}) as { skipIntroModal?: boolean };
      // Recorded now, so that the pantry doesn't ask when it is empty one day.
      if (isSetUp && !isBeingRecorded) completeOnce('SELECT_PRODUCTS').catch(logError);
      if (!isSetUp && !isBeingRecorded) {
        yield* put(selectProductsIntroModalVisible(true));
      } else if (isStart(action)) {
        navToTabs();
      } else if (!skipIntroModal) {
        yield* put(startOnboardingStep('PANTRY_INTRO'));
      }
    },
    navToTabs,
  );
}

function* completeSelectProductsFlow() {
  yield* onEach<StepAction<{ navToTabs?: boolean; skipIntroModal?: boolean }>>(
    completionOf('SELECT_PRODUCTS'),
    function* ({ payload }) {
      yield* put(selectProductsIntroModalVisible(false));
      // The cached user doesn't contain this step yet, so the pantry would ask for the set-up
      // again.
      yield* put(disableSelectProductsIntroModal(true));
      if (payload?.navToTabs) {
        // The parameter must be passed with the navigation itself. Otherwise the pantry would open
        // without it and start its introduction.
        const { skipIntroModal } = payload;
        navToTabs('PurchaseSearchContainer', { skipIntroModal });
      }
      yield* call(() => completeOnboardingMutation('SELECT_PRODUCTS'));
      yield* put(disableSelectProductsIntroModal(false));
    },
  );
}

function* joinHouseholdFlow() {
  yield* onEach(completionOf('JOIN_HOUSEHOLD'), () => {
    completeOnboardingMutation('JOIN_HOUSEHOLD').catch(logError);
    navToTabs();
  });
}

function* selectRequestedStoresFlow() {
  yield* onEach(startOf('STORES_REQUESTED'), () =>
    NavigationService.navigate('StoreListContainer'),
  );
}

function* storeConnectionFlow() {
  yield* onEach(completionOf('STORE_CONNECTION'), () => completeOnce('STORE_CONNECTION'));
}

/** Records the answers to cards and hints that are shown only once. */
function* answeredOnceFlow() {
  const steps = [
    'INVITE_MORE_PEOPLE_CARD',
    'CONNECT_YOUR_STORES_CARD',
    'RECIPE_CARD_INTERACTIONS',
  ] as const;
  yield* all(steps.map(step => call(onEach, completionOf(step), () => completeOnce(step))));
}

/** Runs as long as the application; each flow waits for its own actions. */
export function* rootOnboarding() {
  yield* all([
    call(handleOnboardingFlow),
    call(handleOnboardingInvitedToHouseholdFlow),
    call(choosePathFlow),
    call(selectProductsFlow),
    call(completeSelectProductsFlow),
    call(joinHouseholdFlow),
    call(selectRequestedStoresFlow),
    call(storeConnectionFlow),
    call(answeredOnceFlow),
    call(pantryIntroFlow),
    call(addRemovePantryIntroFlow),
    call(cookFlow),
    call(completeEnableCookNowOnboardingFlow),
    call(rateAppFlow),
    call(reviewYourCartFlow),
    call(planTutorialFlows),
  ]);
}
