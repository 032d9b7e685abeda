import { watchSession } from '../graphql/dropLateAnswers';
import { isNotFound } from '../graphql/isNotFound';
import { OFFLINE } from '../graphql/offline';
import { logError } from '../logging/log';
import { appStore } from '../store/appStore';
import { endsSession, reasonOf } from '../toast/failures';
import { ToastService } from '../toast/toastService';
import { RETRY_OFFLINE_MS } from '../utils/delay';
import { type Answer, kindNamed } from './changeKinds';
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
const NOT_SAVED = 'Your change could not be saved. Please, try again later.';

/** What only this run of the application knows about an unsent change. */
type Progress = {
  /** Sends the change when it can no longer be undone, or when no more presses follow. */
  timer?: ReturnType<typeof setTimeout>;
  /** True until it is sent: the next press can be added to it. */
  isJoinable?: boolean;
  /** Is the request still under way? After signing out, its answer never arrives. */
  isUnderWay?: () => boolean;
  /** Called with the answer, or with nothing if the change wasn't saved. */
  onEnd: readonly ((answer?: Answer) => void)[];
};

/** By the change's key. */
export const progress = new Map<string, Progress>();

const noteProgress = (key: string, news: Partial<Progress>) =>
  progress.set(key, { onEnd: [], ...progress.get(key), ...news });

export const recordIdsOf = ({ kind, data }: Change) => kindNamed(kind)?.recordIds(data) ?? [];

/** Returns how many changes would be lost if the user signed out now. */
export const countWaitingChanges = () => (areChangesWaiting() ? allUnsent().length : 0);

/**
 * Returns the changes that can be sent now: the oldest one of each record. If it has to wait, the
 * later ones of its records wait, too.
 */
function nextToSend(failed?: ReadonlyMap<string, unknown>) {
  const blocked = new Set<string>();
  return allUnsent().filter(change => {
    const recordIds = recordIdsOf(change);
    const isFirst = !recordIds.some(id => blocked.has(id));
    for (const id of recordIds) blocked.add(id);
    const { timer, isUnderWay } = progress.get(change.key) ?? {};
    const isFree = !timer && !isUnderWay?.() && !failed?.has(change.key);
    return isFirst && isFree && kindNamed(change.kind);
  });
}

/** Removes a change from the queue. Without an answer it wasn't saved. */
export function settle(key: string, answer?: Answer) {
  const { timer, onEnd = [] } = progress.get(key) ?? {};
  clearTimeout(timer);
  progress.delete(key);
  appStore.dispatch(settledChange(key, answer?.savedIds));
  for (const end of onEnd) end(answer);
}

/** Throws if the back end has neither saved nor refused the change. */
async function send(change: Change) {
  const { key } = change;
  const kind = kindNamed(change.kind);
  if (!kind) return;
  noteProgress(key, { isJoinable: false, isUnderWay: watchSession() });
  try {
    const { answer, writeAnswer } = await sendChange(change);
    const { data } = withSavedIds(change, answer.savedIds ?? {});
    settle(key, answer);
    showChanges({ kind, data, writeAnswer });
    kind.onSaved?.(data, answer);
  } catch (error) {
    noteProgress(key, { isUnderWay: undefined });
    const reason = reasonOf(error);
    if (reason === undefined) throw error;
    logError(`A change was refused: ${kind.name}`);
    settle(key);
    showChanges();
    // Who changed something long ago needn't hear that a housemate has deleted it since.
    if (isNotFound(error) && Date.now() - change.madeAt > RECENT_MS) return;
    const text = reason || (kind.refused?.(change.data) ?? NOT_SAVED);
    if (kind.onRefused) kind.onRefused(change.data, text);
    else ToastService.showToastInModal(text);
  }
}

/** A request that takes too long is aborted. */
const isOffline = (error: unknown) =>
  error instanceof Error && (error.message === OFFLINE || error.name === 'AbortError');

/** Sends one change after the other. Resolves to the error after which a new attempt is needed. */
async function sendAll(isSameSession: () => boolean) {
  const failed = new Map<string, unknown>();
  while (isSameSession()) {
    const [next] = nextToSend(failed);
    if (!next) break;
    try {
      await send(next);
    } catch (error) {
      if (isOffline(error)) return error;
      failed.set(next.key, error);
      logError(error);
    }
  }
  return [...failed.values()][0];
}

function tellWaiting(error: unknown) {
  if (endsSession(error)) return;
  if (isOffline(error)) ToastService.showSavedLaterToast();
  else ToastService.showToastInModal('Something could not be saved yet. It is tried again.');
}

let retryTimer: ReturnType<typeof setTimeout> | undefined;
let sending: { done: Promise<void>; isSameSession: () => boolean } | undefined;

async function sendAndRetry(isSameSession: () => boolean) {
  let error: unknown;
  do error = await sendAll(isSameSession);
  while (!error && isSameSession() && nextToSend().length > 0);
  if (!isSameSession()) return;
  sending = undefined;
  if (!!error !== areChangesWaiting()) {
    appStore.dispatch(changesWait(!!error));
    if (error) tellWaiting(error);
  }
  if (error) {
    const retryMs = isOffline(error) ? RETRY_OFFLINE_MS : RETRY_AFTER_FAULT_MS;
    retryTimer = setTimeout(sendChanges, retryMs);
  }
}

/**
 * Sends the unsent changes, except for those that can still be undone. Resolves after the attempt,
 * even if it has failed; then it is repeated.
 */
export function sendChanges() {
  clearTimeout(retryTimer);
  if (!sending?.isSameSession()) {
    const isSameSession = watchSession();
    sending = { isSameSession, done: sendAndRetry(isSameSession) };
  }
  return sending.done;
}

/**
 * Sends everything at the same time, even what could still be undone: the user signs out, or the
 * application may be closed at any moment. `wasAnyDelayed` tells whether there was such a change.
 */
export function sendChangesNow() {
  const delayed = [...progress].filter(([, { timer }]) => timer);
  for (const [key, { timer }] of delayed) {
    clearTimeout(timer);
    noteProgress(key, { timer: undefined });
  }
  const done = Promise.allSettled(nextToSend().map(send)).then(sendChanges);
  return { wasAnyDelayed: delayed.length > 0, done };
}
