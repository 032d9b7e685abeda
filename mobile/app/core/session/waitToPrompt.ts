import { delay, select, take } from 'typed-redux-saga';
import { CLOSE_ADDITIONAL_MODAL, CLOSE_MODAL } from '../actions/actionTypes';
import { getShowcaseVisible } from '../onboarding/showcase';
import { isAnyModalOpen } from '../store/slices/modal';
import type { RootState } from '../store/state';

const NEXT_MODAL_OPENS_MS = 500;

/**
 * For questions that nobody asked for. They would take the place of a sheet that the user has opened
 * and may be writing in, so they wait for its end. Returns false when the user is led by a tour or
 * came for something else, by a link: then the question must not be asked.
 */
export function* waitToPrompt() {
  while (yield* select(isAnyModalOpen)) {
    yield* take([CLOSE_MODAL, CLOSE_ADDITIONAL_MODAL]);
    yield* delay(NEXT_MODAL_OPENS_MS);
  }
  const cameByLink = yield* select(({ dynamicLink }: RootState) => dynamicLink.linkOpened);
  return !(getShowcaseVisible() || cameByLink);
}
