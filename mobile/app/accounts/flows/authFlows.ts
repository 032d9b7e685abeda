import { all, call, delay, race, select, take } from 'typed-redux-saga';
import { LOGIN, LOGOUT } from '../../core/actions/actionTypes';
import { sadToastLogFlow } from '../../core/analytics/trackingFlows';
import { logError } from '../../core/logging/log';
import { getCurrentOnboardingStatusWithInfo } from '../../core/onboarding/onboardingProgress';
import { getShowcaseVisible } from '../../core/onboarding/showcase';
import { endLastSessionFlow } from '../../core/session/endSession';
import {
  changeLoginStateFlow,
  refreshTokenFlow,
  resetLoginStateFlow,
} from '../../core/session/sessionFlows';
import { isAnyModalOpen } from '../../core/store/slices/modal';
import { knownUser } from '../../core/user/currentUser';
import { promptToRegister } from '../promptToRegister';
import { registerDeviceFlow } from './deviceFlows';

const SESSIONS_BEFORE_PROMPT = 10;
const SCREEN_SETTLES_MS = 1000;

const isGuestOfLongStanding = () => {
  const user = knownUser();
  if (!getCurrentOnboardingStatusWithInfo().chooseOnboardingPath?.completed) return false;
  return user?.isRegistered === false && (user.sessionCount ?? 0) >= SESSIONS_BEFORE_PROMPT;
};

export function* promptToSignUpFlow() {
  while (true) {
    yield* take(LOGIN);
    try {
      if (!isGuestOfLongStanding()) continue;
      const { signedOut } = yield* race({
        settled: delay(SCREEN_SETTLES_MS),
        signedOut: take(LOGOUT),
      });
      if (signedOut) continue;
      // If the user is busy, the prompt waits until the next start of the application.
      if ((yield* select(isAnyModalOpen)) || getShowcaseVisible()) return;
      promptToRegister();
    } catch (error) {
      logError(error);
    }
  }
}

export function* rootAuth() {
  yield* all([
    call(changeLoginStateFlow),
    call(resetLoginStateFlow),
    call(refreshTokenFlow),
    call(endLastSessionFlow),
    call(registerDeviceFlow),
    call(promptToSignUpFlow),
    call(sadToastLogFlow),
  ]);
}
