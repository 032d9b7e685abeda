import { CombinedGraphQLErrors } from '@apollo/client';
import { afterPaint } from '../../platform/screen/afterPaint';
import { randomUUID } from '../../platform/storage/randomUUID';
import { watchSession } from '../graphql/dropLateAnswers';
import { logError } from '../logging/log';
import { appStore } from '../store/appStore';
import { endsSession, reasonOf } from '../toast/failures';
import { ToastService } from '../toast/toastService';
import { RETRY_OFFLINE_MS } from '../utils/delay';
import { type ChangeKind, kindNamed } from './changeKinds';
import { sendChange } from './sendChange';
import { showChanges } from './showChanges';
import { allUnsent, type Change, madeChange, settledChange, withSavedIds } from './unsentChanges';

// Each change is stored on the device, shown at once, and sent until the back end has answered. It
// ends in one of three ways: saved, refused or undone. After any other error it is sent again.

/** Wait this long after an internal error of the back end, which is rarely fixed in a moment. */
const RETRY_AFTER_FAULT_MS = 30_000;
const UNDO_WINDOW_MS = 3000;
/** Quick changes that follow each other within this time can be sent together. */
const ONE_BURST_MS = 5000;

/** The changes that aren't sent yet, because they can still be undone or more presses may follow. */
const delayed = new Map<string, ReturnType<typeof setTimeout>>();
/** The changes that no request has contained yet, so that the next press can still be added. */
const joinable = new Set<string>();

/** True after a failed attempt: the screens then show which changes wait. */
let isWaiting = false;
let retryTimer: ReturnType<typeof setTimeout> | undefined;
let sending: { done: Promise<void>; isSameSession: () => boolean } | undefined;

const isOffline = (error: unknown) => !CombinedGraphQLErrors.is(error);

const recordIdsOf = ({ kind, data }: Change) => kindNamed(kind)?.recordIds(data) ?? [];

/** Returns how many changes would be lost if the user signed out now. */
export const countWaitingChanges = () => (isWaiting ? allUnsent().length : 0);

/**
 * Returns the changes that can be sent now: the oldest one of each record. If it has to wait, the
 * later ones of its records wait, too.
 */
function nextToSend(failed: ReadonlyMap<string, unknown>) {
  const blocked = new Set<string>();
  return allUnsent().filter(change => {
    const recordIds = recordIdsOf(change);
    const isFirst = !recordIds.some(id => blocked.has(id));
    for (const id of recordIds) blocked.add(id);
    return isFirst && kindNamed(change.kind) && !delayed.has(change.key) && !failed.has(change.key);
  });
}

function forget(key: string) {
  clearTimeout(delayed.get(key));
  delayed.delete(key);
  joinable.delete(key);
}

function settle({ key }: Change, savedIds?: Readonly<Record<string, string>>) {
  forget(key);
  appStore.dispatch(settledChange(key, savedIds));
}

/** Throws if the back end has neither saved nor refused the change. */
async function send(change: Change) {
  const kind = kindNamed(change.kind);
  if (!kind) return;
  joinable.delete(change.key);
  try {
    const { answer, writeAnswer } = await sendChange(change);
    settle(change, answer.savedIds);
    const { data } = withSavedIds(change, answer.savedIds ?? {});
    showChanges(isWaiting, { kind, data, writeAnswer });
    kind.onSaved?.(data, answer);
  } catch (error) {
    const reason = reasonOf(error);
    if (reason === undefined) throw error;
    logError(`A change was refused: ${kind.name}`);
    settle(change);
    showChanges(isWaiting);
    const text = reason || kind.refused(change.data);
    if (kind.onRefused) kind.onRefused(change.data, text);
    else ToastService.showToastInModal(text);
  }
}

/** Sends what can be sent. Resolves to the error after which a new attempt is needed. */
async function sendAll(areSentAtOnce: boolean, isSameSession: () => boolean) {
  const failed = new Map<string, unknown>();
  while (isSameSession()) {
    const next = nextToSend(failed);
    if (next.length === 0) break;
    const batch = areSentAtOnce ? next : next.slice(0, 1);
    const outcomes = await Promise.allSettled(batch.map(send));
    for (const [index, outcome] of outcomes.entries()) {
      if (outcome.status === 'fulfilled') continue;
      if (isOffline(outcome.reason)) return outcome.reason;
      failed.set(batch[index].key, outcome.reason);
    }
  }
  return [...failed.values()][0];
}

function tellWaiting(error: unknown) {
  if (endsSession(error)) return;
  if (isOffline(error)) ToastService.showSavedLaterToast();
  else ToastService.showToastInModal('Something could not be saved yet. It is tried again.');
}

async function sendAndRetry(areSentAtOnce: boolean, isSameSession: () => boolean) {
  let error: unknown;
  do error = await sendAll(areSentAtOnce, isSameSession);
  while (!error && isSameSession() && nextToSend(new Map()).length > 0);
  if (!isSameSession()) return;
  sending = undefined;
  if (!!error !== isWaiting) {
    isWaiting = !!error;
    showChanges(isWaiting);
    if (isWaiting) tellWaiting(error);
  }
  if (error) {
    const retryMs = isOffline(error) ? RETRY_OFFLINE_MS : RETRY_AFTER_FAULT_MS;
    retryTimer = setTimeout(sendChanges, retryMs);
  }
}

/** Shows what has been restored from the storage. */
export const showUnsentChanges = () => showChanges(isWaiting);

/** Sends the unsent changes. Resolves after the attempt, even if it has failed. */
export function sendChanges() {
  return startSending(false);
}

function startSending(areSentAtOnce: boolean) {
  clearTimeout(retryTimer);
  // Requests of an ended session are never answered.
  if (!sending?.isSameSession()) {
    const isSameSession = watchSession();
    sending = { isSameSession, done: sendAndRetry(areSentAtOnce, isSameSession) };
  }
  return sending.done;
}

/**
 * Sends everything at once, even what could still be undone: the user signs out, or the application
 * may be closed at any time. `wereDelayed` tells whether there was such a change.
 */
export function sendChangesNow() {
  const wereDelayed = delayed.size > 0;
  for (const timer of delayed.values()) clearTimeout(timer);
  delayed.clear();
  return { wereDelayed, done: startSending(true) };
}

/** Adds the change to the one before, if both can be sent together. */
function joinWithEarlier<Data>(kind: ChangeKind<Data>, data: Data) {
  const recordIds = kind.recordIds(data);
  for (const earlier of [...allUnsent()].reverse()) {
    const canJoin =
      earlier.kind === kind.name &&
      joinable.has(earlier.key) &&
      Date.now() - earlier.madeAt < ONE_BURST_MS;
    const joined = canJoin ? kind.join?.(earlier.data as Data, data) : undefined;
    if (joined) return { earlier, joined };
    if (recordIdsOf(earlier).some(id => recordIds.includes(id))) break;
  }
  return { earlier: undefined, joined: data };
}

type Options = {
  /** Shows this message with an "Undo" button, and sends nothing until it has gone. */
  undo?: string;
  /** Lets the pressed button show its new state first, because a long list takes a while. */
  showAfterPaint?: boolean;
};

/** Changes what the household shares, or the user's settings: the queue does everything else. */
export function change<Data>(
  kind: ChangeKind<Data>,
  given: Data,
  { undo, showAfterPaint }: Options = {},
) {
  const key = randomUUID();
  const { earlier, joined } = undo
    ? { earlier: undefined, joined: given }
    : joinWithEarlier(kind, given);
  const made = { key, madeAt: earlier?.madeAt ?? Date.now(), kind: kind.name, data: joined };
  appStore.dispatch(madeChange(made, earlier?.key));
  if (earlier) forget(earlier.key);
  if (!undo) joinable.add(key);

  const delayMs = undo ? UNDO_WINDOW_MS : (kind.pauseMs ?? 0);
  const send = () => {
    delayed.delete(key);
    sendChanges();
  };
  const timer = setTimeout(send, delayMs);
  if (delayMs > 0) delayed.set(key, timer);
  if (showAfterPaint) afterPaint().then(showUnsentChanges);
  else showUnsentChanges();

  if (!undo) return;
  const takeBack = () => {
    // The button can still be pressed while its toast slides out.
    if (!delayed.has(key)) return;
    settle(made);
    showChanges(isWaiting);
  };
  ToastService.showToastInModalWithAction(undo, 'Undo', takeBack, undefined, UNDO_WINDOW_MS);
}
