import { buffers, eventChannel } from 'redux-saga';
import { call, delay, put, race, take, takeLatest } from 'typed-redux-saga';
import { APP_CRASHED, LOGIN, LOGOUT, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import {
  CONSUMED_HOUSEHOLD_INVIATION,
  RECEIVED_HOUSEHOLD_INVIATION,
} from '../../core/actions/householdInvitationActions';
import { completeOnboardingStep, startOnboardingStep } from '../../core/actions/onboardingActions';
import { client } from '../../core/data/client';
import { logError } from '../../core/logging/log';
import { NavigationService, navToTabs } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import {
  completeOnce,
  getCurrentOnboardingStatus,
  recordCompletion,
} from '../../core/onboarding/onboardingProgress';
import { onEach } from '../../core/store/onEach';
import { fetchUser, isAdmin } from '../../core/user/currentUser';
import { USER_QUERY } from '../../core/user/userCatalog';
import type { StepAction } from './askUser';
import { isPantrySetUp } from './pantrySetUpFlows';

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
export function* handleOnboardingFlow() {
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

export function* handleOnboardingInvitedToHouseholdFlow() {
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

/** Only an admin sets up a household, and one who has begun goes on in the tabs. */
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

export function* choosePathFlow() {
  yield* takeLatest(startOnboardingStep('CHOOSE_ONBOARDING_PATH').type, choosePathTask);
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
      completion: take<StepAction<{ path?: string }>>(
        completeOnboardingStep('CHOOSE_ONBOARDING_PATH').type,
      ),
      ...(!isAskedAgain && { isAnswered: call(answerElsewhere) }),
      loggedOut: take(LOGOUT),
    });
    if (isAnswered) navToTabs();
    if (!completion) return;
    const path = completion.payload?.path;
    const extraData = path ? JSON.stringify({ path }) : null;
    yield* call(() => recordCompletion('CHOOSE_ONBOARDING_PATH', extraData));
  } catch (error) {
    logError(error);
    navToTabs();
  }
}
