import { ANSWERS } from 'backend/schema/answers';
import { appState } from '../../../../platform/services/appState';
import { logError } from '../../../logging/log';
import { appStore } from '../../../store/appStore';
import { canStoreWork } from '../../../store/unsentWork';
import { endsSession, Refusal, reasonOf } from '../../../toast/failures';
import { ToastService } from '../../../toast/toastService';
import { RETRY_OFFLINE_MS } from '../../../utils/delay';
import { isOffline } from '../../../utils/offline';
import { isNotFound } from '../requests/isNotFound';
import { watchSession } from '../upToDate/dropLateAnswers';
import { serverTime } from '../upToDate/serverTime';
import { kindNamed, NotYet } from './changeKinds';
import {
  forgetChangesOf,
  giveUp,
  nextToSend,
  noteProgress,
  progress,
  recordIdsOf,
  settle,
} from './changeProgress';
import { isNeverSaved } from './newIds';
import { notifyNotSaved, returnToFormerMember } from './returnTexts';
import { sendChange } from './sendChange';
import { showChanges } from './showChanges';
import {
  allUnsent,
  areChangesWaiting,
  type Change,
  changesWait,
  withSavedIds,
} from './unsentChanges';

/** Wait this long after an internal error of the back end, which is rarely fixed in a moment. */
const RETRY_AFTER_FAULT_MS = 30_000;
const RECENT_MS = 10_000;
/** Each request has a greatest duration, which a slow line mustn't spend on too many others. */
const MOST_REQUESTS = 8;
const NOT_SAVED = 'Your change could not be saved. Please, try again later.';
const CHANGED_SINCE = 'Some of what you changed has been changed again since, so it stays as it is';

/** Some mutations answer with an error, others with a refusal. */
const isGone = (error: unknown) => isNotFound(error) || (error instanceof Refusal && error.isGone);

const isForOtherHousehold = (error: unknown) => reasonOf(error) === ANSWERS.otherHousehold;

const isInUse = () => appState.current() !== 'background';

/** Throws if the back end has not saved the change, unless the user has read why it was refused. */
async function send(change: Change) {
  const { key } = change;
  const kind = kindNamed(change.kind);
  if (!kind) return;
  noteProgress(key, { isJoinable: false, isUnderWay: watchSession() });
  try {
    const { answer, writeAnswer, overtaken } = await sendChange(change);
    const { data } = withSavedIds(change, answer.savedIds ?? {});
    const { overtaken: textOf = () => CHANGED_SINCE } = kind;
    const lostValue = overtaken.length > 0 && textOf(data, overtaken);
    settle(key, { ...answer, isOvertaken: !!lostValue });
    forgetChangesOf(isNeverSaved);
    showChanges({ kind, data, writeAnswer });
    kind.onSaved?.(data, answer);
    if (lostValue) notifyNotSaved([change], lostValue);
  } catch (error) {
    const notYet = error instanceof NotYet ? error.message : undefined;
    noteProgress(key, { isUnderWay: undefined, reason: notYet });
    const reason = reasonOf(error);
    // In the background, nobody would read why it was refused.
    if (reason === undefined || !isInUse() || isForOtherHousehold(error)) throw error;
    logError(`A change was refused: ${kind.name}`);
    const lostChanges = giveUp(change);
    const isLate = serverTime() - change.madeAt > RECENT_MS;
    const lost = isGone(error) ? kind.lost?.(change.data, reason) : undefined;
    const refusal = reason || (kind.refused?.(change.data) ?? NOT_SAVED);
    // Whoever changed something long ago needn't hear that a housemate has deleted it since.
    const text = lost ?? (isLate && isGone(error) ? undefined : refusal);
    if (!text) return;
    if (kind.onRefused) kind.onRefused(change.data, text);
    else if (isLate || lost) notifyNotSaved(lostChanges, text);
    else ToastService.showToastInModal(text);
  }
}

const NO_SPACE =
  'This device has no space left. Keep Larderix open until your changes have been sent.';

function notifyWaiting(error: unknown) {
  if (endsSession(error) || !isInUse()) return;
  if (!canStoreWork.get()) ToastService.showToastInModal(NO_SPACE);
  else if (isOffline(error)) ToastService.showSavedLaterToast();
  else if (error instanceof NotYet)
    ToastService.showToastInModal(`${error.message}. We’ll keep trying.`);
  else ToastService.showToastInModal('Something could not be saved yet. We’ll keep trying.');
}

canStoreWork.follow(() => {
  if (areChangesWaiting() && !canStoreWork.get()) ToastService.showToastInModal(NO_SPACE);
});

let isReturning = false;

/**
 * Takes changes out of the queue that were meant for another household. They stay in it until the
 * user has read this, because what they have typed is stored nowhere else.
 */
async function takeBack(keys: readonly string[]) {
  if (isReturning || !isInUse()) return;
  isReturning = true;
  const isSameSession = watchSession();
  const refused = allUnsent().filter(({ key }) => keys.includes(key));
  const recordIds = new Set(refused.flatMap(recordIdsOf));
  const isAboutThem = (change: Change) => recordIdsOf(change).some(id => recordIds.has(id));
  const changes = allUnsent().filter(change => refused.includes(change) || isAboutThem(change));
  await returnToFormerMember(changes);
  isReturning = false;
  if (!isSameSession()) return;
  changes.forEach(giveUp);
  sendChanges();
}

/**
 * One attempt to send everything. It ends when all of its requests were answered or have failed.
 */
type Attempt = {
  isSameSession: () => boolean;
  openRequests: number;
  /** By the keys of the changes that are sent again in the next attempt. */
  errors: Map<string, unknown>;
  ended: PromiseWithResolvers<unknown>;
};

let attempt: Attempt | undefined;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

function endAttempt({ errors, isSameSession, ended }: Attempt) {
  const all = [...errors.values()].filter(error => !isForOtherHousehold(error));
  const hasFailed = all.length > 0;
  const error = all.find(isOffline) ?? all[0];
  ended.resolve(error);
  if (!isSameSession()) return;
  attempt = undefined;
  const foreign = [...errors].filter(([, error]) => isForOtherHousehold(error));
  if (foreign.length > 0) takeBack(foreign.map(([key]) => key)).catch(logError);
  if (hasFailed !== areChangesWaiting()) {
    appStore.dispatch(changesWait(hasFailed));
    if (hasFailed) notifyWaiting(error);
  }
  // What was refused in the background is only sent again when the user returns.
  if (all.some(failure => isInUse() || reasonOf(failure) === undefined)) {
    const retryMs = isOffline(error) ? RETRY_OFFLINE_MS : RETRY_AFTER_FAULT_MS;
    retryTimer = setTimeout(sendChanges, retryMs);
  }
}

/** Sends what needn't wait for earlier answers. Each answer calls this again. */
function sendNext(current: Attempt) {
  const { errors, isSameSession } = current;
  const isConnected = ![...errors.values()].some(isOffline);
  const next = isSameSession() && isConnected ? nextToSend(errors) : [];
  for (const change of next.slice(0, MOST_REQUESTS - current.openRequests)) {
    current.openRequests += 1;
    send(change)
      .catch(error => {
        errors.set(change.key, error);
        if (!isOffline(error)) logError(error);
      })
      .then(() => {
        current.openRequests -= 1;
        sendNext(current);
      });
  }
  if (current.openRequests === 0) endAttempt(current);
}

/**
 * Sends the unsent changes, except for those that can still be undone. Changes of different
 * records don't wait for each other. Resolves after the attempt: to undefined, or to the
 * error because of which changes have to wait for the next one.
 */
export function sendChanges() {
  clearTimeout(retryTimer);
  if (!attempt?.isSameSession()) {
    attempt = {
      isSameSession: watchSession(),
      openRequests: 0,
      errors: new Map(),
      ended: Promise.withResolvers(),
    };
  }
  const { ended } = attempt;
  sendNext(attempt);
  return ended.promise;
}

/**
 * Also sends what could still be undone, or has just failed: the user signs out, the application may
 * be closed at any moment, or the next change builds on it. Resolves as `sendChanges` does.
 */
export function sendChangesNow() {
  const delayed = [...progress].filter(([, { timer }]) => timer);
  for (const [key, { timer }] of delayed) {
    clearTimeout(timer);
    noteProgress(key, { timer: undefined });
  }
  // Their "Undo" buttons no longer work.
  if (delayed.length > 0) ToastService.hideToasts();
  attempt?.errors.clear();
  return sendChanges();
}
