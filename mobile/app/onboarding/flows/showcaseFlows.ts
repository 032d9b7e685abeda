import { call, put, race, take } from 'typed-redux-saga';
import { APP_CRASHED, LOGOUT, START_SHOWCASE_FLOW } from '../../core/actions/actionTypes';
import {
  closeShowcaseModal,
  lockShowcaseModal,
  unlockShowcaseModal,
} from '../../core/actions/modalActions';
import { endShowcaseFlow, type startShowcaseFlow } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import type { TourName } from '../../core/onboarding/tours';

function* tryTour(name: TourName) {
  try {
    const { TOURS, runTour } = yield* call(() => import('../showcase/tours'));
    yield* call(runTour, TOURS[name]);
  } catch (error) {
    logError(error);
  }
}

/** Runs one guided tour at a time. Even after an error, the screen can be used again. */
export function* rootShowcase() {
  while (true) {
    const { payload } = yield* take<ReturnType<typeof startShowcaseFlow>>(START_SHOWCASE_FLOW);
    yield* put(lockShowcaseModal());
    yield* race([call(tryTour, payload), take([LOGOUT, APP_CRASHED])]);
    yield* put(closeShowcaseModal());
    yield* put(unlockShowcaseModal());
    yield* put(endShowcaseFlow(payload));
  }
}
