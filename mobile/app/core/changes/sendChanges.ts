import { ANSWERS } from 'backend/schema/answers';
import { appState } from '../../platform/services/appState';
import { isNotFound } from '../graphql/isNotFound';
import { logError } from '../logging/log';
import { appStore } from '../store/appStore';
import { canStoreWork } from '../store/unsentWork';
import { endsSession, Refusal, reasonOf } from '../toast/failures';
import { ToastService } from '../toast/toastService';
import { watchSession } from '../upToDate/dropLateAnswers';
import { serverTime } from '../upToDate/serverTime';
import { RETRY_OFFLINE_MS } from '../utils/delay';
import { isOffline } from '../utils/offline';
import { type Answer, kindNamed, NotYet } from './changeKinds';
import { isNeverSaved, isNewRecord } from './newIds';
import { returnTexts } from './returnTexts';
import { sendChange } from './sendChange';
import { showChanges } from './showChanges';
import {
  allUnsent,
  areChangesWaiting,
  type Change,
  changesWait,
  settledChange,
  withSavedIds,
} from './unsentChanges';

/** Wait this long after an internal error of the back end, which is rarely fixed in a moment. */
const RETRY_AFTER_FAULT_MS = 30_000;
const RECENT_MS = 10_000;
/** Each request has a greatest duration, which a slow line mustn't spend on too many others. */
const MOST_REQUESTS = 8;
const NOT_SAVED = 'Your change could not be saved. Please, try again later.';

/** What only this run of the application knows about an unsent change. */
type Progress = {
  /** Sends the change when it can no longer be undone, or when no more presses follow. */
  timer?: ReturnType<typeof setTimeout>;
  /** True until it is sent: the next press can be added to it. */
  isJoinable?: boolean;
  /** Is the request still under way? After signing out, its answer never arrives. */
  isUnderWay?: () => boolean;
  /** Why it is sent again later, if there is more to say than that it isn't sent yet. */
  reason?: string;
  /** Called with the answer, or with nothing if the change wasn't saved. */
  onEnd: readonly ((answer?: Answer) => void)[];
};

/** By the change's key. */
export const progress = new Map<string, Progress>();

const noteProgress = (key: string, news: Partial<Progress>) =>
  progress.set(key, { onEnd: [], ...progress.get(key), ...news });

export const recordIdsOf = ({ kind, data }: Change) => kindNamed(kind)?.recordIds(data) ?? [];
const addedTo = ({ kind, data }: Change) => kindNamed(kind)?.addedTo?.(data);

/** Returns how many changes would wait for the next sign-in if the user signed out now. */
export const countWaitingChanges = () => (areChangesWaiting() ? allUnsent().length : 0);

const isUnderWay = ({ key }: Change) => !!progress.get(key)?.isUnderWay?.();

/**
 * Returns the changes that can be sent now: the oldest one of each record. If it has to wait, the
 * later ones of its records wait, too.
 */
function nextToSend(failed: ReadonlyMap<string, unknown>) {
  const unsent = allUnsent();
  const changedBefore = new Set<string>();
  const growing = new Set(unsent.filter(isUnderWay).map(addedTo));
  return unsent.filter(change => {
    const recordIds = recordIdsOf(change);
    const isFirst = !recordIds.some(id => changedBefore.has(id));
    for (const id of recordIds) changedBefore.add(id);

    const mustWait = progress.get(change.key)?.timer || failed.has(change.key);
    const list = addedTo(change);
    const isInOrder = isFirst && !(list && growing.has(list));
    if (!isInOrder || mustWait || isUnderWay(change) || !kindNamed(change.kind)) return false;
    growing.add(list);
    return true;
  });
}

/** Removes a change from the queue. Without an answer it wasn't saved. */
function settle(key: string, answer?: Answer) {
  const { timer, onEnd = [] } = progress.get(key) ?? {};
  clearTimeout(timer);
  progress.delete(key);
  appStore.dispatch(settledChange(key, answer?.savedIds, answer?.splitIds));
  for (const end of onEnd) end(answer);
}

/** Removes the unsent changes of new records that the back end will never create. */
function forgetChangesOf(isUnknown: (cacheId: string) => boolean) {
  const isOnlyAboutThem = (change: Change) => {
    const recordIds = recordIdsOf(change);
    return recordIds.length > 0 && recordIds.every(isUnknown);
  };
  for (const { key } of allUnsent().filter(isOnlyAboutThem)) settle(key);
}

/**
 * Removes a change that was refused or undone. What was done to a new record since goes with it,
 * because the back end doesn't know that record.
 */
export function giveUp(change: Change) {
  const newIds = addedTo(change) ? recordIdsOf(change).filter(isNewRecord) : [];
  forgetChangesOf(id => newIds.includes(id));
  settle(change.key);
  showChanges();
}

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
    settle(key, answer);
    forgetChangesOf(isNeverSaved);
    showChanges({ kind, data, writeAnswer });
    kind.onSaved?.(data, answer);
    const lostValue = overtaken.length > 0 && kind.overtaken?.(data, overtaken);
    if (lostValue) ToastService.showToastInModal(lostValue);
  } catch (error) {
    const notYet = error instanceof NotYet ? error.message : undefined;
    noteProgress(key, { isUnderWay: undefined, reason: notYet });
    const reason = reasonOf(error);
    // In the background, nobody would read why it was refused.
    if (reason === undefined || !isInUse() || isForOtherHousehold(error)) throw error;
    logError(`A change was refused: ${kind.name}`);
    giveUp(change);
    const isLate = serverTime() - change.madeAt > RECENT_MS;
    // Whoever changed something long ago needn't hear that a housemate has deleted it since.
    const text =
      isLate && isGone(error)
        ? kind.lost?.(change.data, reason)
        : reason || (kind.refused?.(change.data) ?? NOT_SAVED);
    if (!text) return;
    if (kind.onRefused) kind.onRefused(change.data, text);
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
 * Takes changes out of the queue that were meant for another household. They stay in it until the user
 * has read this, because what they have typed is stored nowhere else.
 */
async function takeBack(keys: readonly string[]) {
  if (isReturning || !isInUse()) return;
  isReturning = true;
  const isSameSession = watchSession();
  const refused = allUnsent().filter(({ key }) => keys.includes(key));
  const recordIds = new Set(refused.flatMap(recordIdsOf));
  const isAboutThem = (change: Change) => recordIdsOf(change).some(id => recordIds.has(id));
  const changes = allUnsent().filter(change => refused.includes(change) || isAboutThem(change));
  await returnTexts(changes);
  isReturning = false;
  if (!isSameSession()) return;
  changes.forEach(giveUp);
  sendChanges();
}

/** One attempt to send everything. It ends when all of its requests were answered or have failed. */
type Attempt = {
  isSameSession: () => boolean;
  openRequests: number;
  /** By the keys of the changes that are sent again in the next attempt. */
  errors: Map<string, unknown>;
  ended: PromiseWithResolvers<void>;
};

let attempt: Attempt | undefined;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

function endAttempt({ errors, isSameSession, ended }: Attempt) {
  ended.resolve();
  if (!isSameSession()) return;
  attempt = undefined;
  const foreign = [...errors].filter(([, error]) => isForOtherHousehold(error));
  if (foreign.length > 0) takeBack(foreign.map(([key]) => key)).catch(logError);
  const all = [...errors.values()].filter(error => !isForOtherHousehold(error));
  const hasFailed = all.length > 0;
  const error = all.find(isOffline) ?? all[0];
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
 * Sends the unsent changes, except for those that can still be undone. Changes of different records
 * don't wait for each other. Resolves after the attempt, even if it has failed; then it is repeated.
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
 * Also sends what could still be undone, or has just failed: the user signs out, or the application
 * may be closed at any moment. `wasAnyDelayed` tells whether there was such a change.
 */
export function sendChangesNow() {
  const delayed = [...progress].filter(([, { timer }]) => timer);
  for (const [key, { timer }] of delayed) {
    clearTimeout(timer);
    noteProgress(key, { timer: undefined });
  }
  attempt?.errors.clear();
  return { wasAnyDelayed: delayed.length > 0, done: sendChanges() };
}
