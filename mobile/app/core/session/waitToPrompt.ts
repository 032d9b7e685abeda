import { delay, select, take } from 'typed-redux-saga';
import { CLOSE_ADDITIONAL_MODAL, CLOSE_MODAL } from '../actions/actionTypes';
import { getShowcaseVisible } from '../onboarding/showcase';
import { isAnyModalOpen, isTouring } from '../store/slices/modal';
import type { RootState } from '../store/state';
import { isUserBusy } from './canPrompt';

/** At the start of a session, the first screen loads and is seen before a question covers it. */
export const FIRST_SIGHT_MS = 1500;

const NEXT_MODAL_OPENS_MS = 500;

/** Waits until no sheet is open and the user isn't writing or selecting. */
export function* waitUntilFree() {
  while (true) {
    if (yield* select(isAnyModalOpen)) yield* take([CLOSE_MODAL, CLOSE_ADDITIONAL_MODAL]);
    else if (!isUserBusy()) return;
    yield* delay(NEXT_MODAL_OPENS_MS);
  }
}

/**
 * For prompts that open by themselves. They wait until the user is free. Returns false when a tour
 * is running or the application was opened by a link: then the prompt must not appear.
 */
export function* waitToPrompt() {
  yield* waitUntilFree();
  const isOnTour = getShowcaseVisible() || (yield* select(isTouring));
  const cameByLink = yield* select(({ dynamicLink }: RootState) => dynamicLink.linkOpened);
  return !(isOnTour || cameByLink);
}
