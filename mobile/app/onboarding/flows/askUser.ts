import type { ReactElement } from 'react';
import { call, put, race, take } from 'typed-redux-saga';
import { END_SHOWCASE_FLOW } from '../../core/actions/actionTypes';
import { completeOnboardingStep, startShowcaseFlow } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import { currentScreenName } from '../../core/navigation/navigationState';
import { completeOnce, getCurrentOnboardingStatus } from '../../core/onboarding/onboardingProgress';
import {
  ONBOARDING_STEPS_MAPPING,
  type OnboardingStep,
} from '../../core/onboarding/onboardingSteps';
import { setShowcaseVisible } from '../../core/onboarding/showcase';
import type { TourName } from '../../core/onboarding/tourNames';
import { canPrompt } from '../../core/session/canPrompt';
import { openSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { isAnyModalOpen, topModal } from '../../core/store/slices/modal';
import { refetchUserQuerySilent } from '../../core/user/currentUser';

export type StepAction<Payload = undefined> = { type: string; payload?: Payload };

/**
 * Shows a sheet and returns the answer, which is the action that completes `step`. Returns
 * undefined when the sheet is closed or replaced without an answer.
 */
export function* askUser<Payload>(sheet: ReactElement, step: OnboardingStep) {
  const close = openSheet(sheet);
  const isGone = () => topModal(appStore.getState()) !== sheet;
  const { answer } = yield* race({
    answer: take<StepAction<Payload>>(completeOnboardingStep(step).type),
    gone: take(isGone),
  });
  close();
  return answer;
}

/**
 * The cached user doesn't know yet what was answered on another device, or just before a restart.
 * Without a connection, a question waits until the next visit.
 */
export function* isStillOpen(step: OnboardingStep) {
  const screen = currentScreenName();
  if (!(yield* call(refetchUserQuerySilent))) return false;
  const isAnswered = getCurrentOnboardingStatus()[ONBOARDING_STEPS_MAPPING[step]];
  const isBusy = isAnyModalOpen(appStore.getState()) || currentScreenName() !== screen;
  return !isAnswered && !isBusy;
}

type FirstTour = {
  intro: ReactElement;
  step: 'PANTRY_INTRO' | 'RECIPE_TABS';
  tour: TourName;
};

/** Offers a guided tour to a new user. After either answer, it isn't offered again. */
export function* offerTour({ intro, step, tour }: FirstTour) {
  if (!canPrompt()) return;
  setShowcaseVisible(true);
  try {
    // Without a connection, a new user's screens would also have nothing to show.
    if (!(yield* isStillOpen(step))) return;

    const answer = yield* askUser<{ skipShowcase?: boolean }>(intro, step);
    if (!answer) return;
    if (answer.payload?.skipShowcase) {
      const { skipFirstTour } = yield* call(() => import('../showcase/tours'));
      yield* call(skipFirstTour, step);
    } else {
      completeOnce(step).catch(logError);
      yield* put(startShowcaseFlow(tour));
      yield* take(END_SHOWCASE_FLOW);
    }
  } finally {
    setShowcaseVisible(false);
  }
}
