import type { ReactElement } from 'react';
import { eventChannel } from 'redux-saga';
import { call, delay, put, race, type SagaGenerator, take } from 'typed-redux-saga';
import { SKIP_SHOWCASE_FLOW } from '../../core/actions/actionTypes';
import {
  closeModal,
  closeShowcaseModal,
  lockShowcaseModal,
  openOptionsModal,
  openShowcaseModal,
  unlockShowcaseModal,
} from '../../core/actions/modalActions';
import { completeShowcaseStep, undoShowcaseStep } from '../../core/actions/onboardingActions';
import { getShowcaseItems, type ShowcaseItem } from '../../core/onboarding/showcase';
import type { TourTargetId } from '../../core/onboarding/tourNames';
import { appStore } from '../../core/store/appStore';
import { afterPaint } from '../../platform/screen/afterPaint';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { screen } from '../../platform/screen/screen';
import { ShowcaseModal, type SpotlightLook } from './ShowcaseModal';

export type TourStep = {
  /** The element that the step points at. */
  id: TourTargetId;
  /** The earlier target that opens the sheet, menu or tab with this element. */
  on?: TourTargetId;
  /** Scrolls the list that contains the element by so many points. */
  scrollBy?: (distance: number) => void;
  /** Shown instead of the spotlight. The modal completes the step `id` itself. */
  modal?: ReactElement;
  look?: SpotlightLook;
};

export type Tour = {
  steps: TourStep[];
  onFinish?: () => unknown;
  onSkip?: () => unknown;
};

const LOOK_AGAIN_MS = 250;
const MOST_LOOKS = 20;
const SHEET_MOVES_MS = 800;
const NEXT_STEP_MS = 300;

const known = (id: TourTargetId) => getShowcaseItems().find(item => item.id === id);

type Measure = NonNullable<ShowcaseItem['measure']>;

/**
 * Measures an element until it rests, because on a slow phone its sheet may still be sliding in.
 */
function* measureAtRest(measure: Measure) {
  let last = yield* call(measure);
  for (let looks = 0; last && looks < MOST_LOOKS; looks++) {
    yield* call(afterPaint);
    const now = yield* call(measure);
    const isAtRest = now && Math.hypot(now.itemX - last.itemX, now.itemY - last.itemY) < 1;
    if (isAtRest) return now;
    last = now;
  }
  return last;
}

function* lookFor(id: TourTargetId): SagaGenerator<ShowcaseItem> {
  for (;;) {
    const item = known(id);
    const found = item?.measure ? yield* measureAtRest(item.measure) : item;
    if (found) return found;
    yield* delay(LOOK_AGAIN_MS);
  }
}

/** After this time the element won't come, for example because the pantry is empty. */
const LONGEST_SEARCH_MS = 2000;
/** A sheet may have to load first. */
const LONGEST_SEARCH_IN_SHEET_MS = 5000;

/** The tabs cover the end of a list. */
const isInSight = ({ itemY, itemH }: ShowcaseItem) =>
  itemY + itemH < screen.measureLayout().height - PLATFORM_STYLES.bottomTabsHeight;

function* findTarget({ id, on, scrollBy }: TourStep) {
  const longestMs = on ? LONGEST_SEARCH_IN_SHEET_MS : LONGEST_SEARCH_MS;
  const { found } = yield* race({ found: lookFor(id), isOver: delay(longestMs) });
  if (!found || isInSight(found)) return found;
  // The end of a sheet can lie below a low window.
  if (!scrollBy) return found.itemY < screen.measureLayout().height ? found : undefined;
  scrollBy(found.itemY - screen.measureLayout().height / 2);
  yield* call(afterPaint);
  return yield* lookFor(id);
}

/** Opens and closes the sheets between two steps, as the user would. */
function* moveOn(from?: TourTargetId, to?: TourTargetId) {
  if (from === to) return yield* delay(NEXT_STEP_MS);
  if (from) {
    const opener = known(from);
    const leave = opener?.onInteractEnd ?? opener?.onUndoInteraction;
    if (leave) leave();
    else yield* put(closeModal());
    yield* delay(SHEET_MOVES_MS);
  }
  if (to) {
    known(to)?.onInteract?.();
    // An opening sheet removes the lock, but its rows mustn't be pressed before the next step.
    yield* put(lockShowcaseModal());
    yield* delay(SHEET_MOVES_MS);
  }
}

type Offer = { showUndo: boolean; showSkip: boolean };

const isOpen = (content: ReactElement) => {
  const { showcaseModal, optionsModal } = appStore.getState().modal;
  return showcaseModal.content === content || optionsModal.content === content;
};

function* windowChange() {
  const changes = eventChannel<true>(emit => screen.onWindowChange(() => emit(true)));
  try {
    return yield* take(changes);
  } finally {
    changes.close();
  }
}

/**
 * Shows a step and returns whether the user wants to continue, go back, or end the tour. It also
 * ends when something else takes the step's place, such as a sheet that a notification opens, and
 * when the window changes, because the element is elsewhere then.
 */
function* show({ id, modal, look }: TourStep, item: ShowcaseItem | undefined, offer: Offer) {
  const content = modal ?? <ShowcaseModal {...item} {...look} {...offer} id={id} />;
  if (modal) {
    yield* put(unlockShowcaseModal());
    yield* put(openOptionsModal({ content }));
  } else yield* put(openShowcaseModal({ content }));

  const answer = yield* race({
    completed: take(completeShowcaseStep(id).type),
    undone: take(undoShowcaseStep(id).type),
    skipped: take(SKIP_SHOWCASE_FLOW),
    replaced: take(() => !isOpen(content)),
    hasMoved: modal ? take(() => false) : call(windowChange),
  });
  if (answer.replaced) return answer;
  if (modal) {
    yield* put(lockShowcaseModal());
    yield* put(closeModal());
  } else yield* put(closeShowcaseModal());
  return answer;
}

export function* runTour({ steps, onFinish, onSkip }: Tour) {
  const missing = new Set<TourTargetId>();
  const shown: number[] = [];
  let place: TourTargetId | undefined;

  for (let index = 0; index < steps.length; ) {
    const step = steps[index];
    if (step.on && missing.has(step.on)) {
      index++;
      continue;
    }
    yield* moveOn(place, step.on);
    place = step.on;
    const item = step.modal ? undefined : yield* findTarget(step);
    if (!step.modal && !item) {
      missing.add(step.id);
      index++;
      continue;
    }
    const offer = { showUndo: shown.length > 0, showSkip: steps.length > 1 };
    const { undone, skipped, replaced, hasMoved } = yield* show(step, item, offer);
    if (hasMoved) continue;
    if (replaced) return;
    if (skipped) {
      if (place) yield* moveOn(place);
      if (onSkip) yield* call(onSkip);
      return;
    }
    if (undone) index = shown.pop() ?? 0;
    else shown.push(index++);
  }
  if (onFinish) yield* call(onFinish);
}
