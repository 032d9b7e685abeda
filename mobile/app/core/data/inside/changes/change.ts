import { afterPaint } from '../../../../platform/screen/afterPaint';
import { randomUUID } from '../../../../platform/storage/randomUUID';
import { appStore } from '../../../store/appStore';
import { ToastService } from '../../../toast/toastService';
import { serverTime } from '../upToDate/serverTime';
import type { Answer, ChangeKind } from './changeKinds';
import { giveUp, progress, recordIdsOf } from './changeProgress';
import { memberSince } from './memberSince';
import { sendChanges } from './sendChanges';
import { showChanges } from './showChanges';
import { allUnsent, type Change, madeChange } from './unsentChanges';

// Each change is stored on the device, shown at once, and sent until the back end has answered. It
// ends in one of three ways: saved, refused or undone. After any other error it is sent again.

const UNDO_WINDOW_MS = 3000;
/**
 * Quick changes of the same records that follow each other within this time can be sent together.
 */
const ONE_BURST_MS = 5000;
/**
 * Shorter if the records differ, because all of them are then changed at the time of the last one.
 */
const ONE_MOMENT_MS = 1000;

/** Finds an earlier change that can be sent together with this one, and makes one of both. */
function joinWithEarlier<Data>(
  { name, recordIds, join }: Pick<ChangeKind<Data>, 'name' | 'recordIds' | 'join'>,
  data: Data,
): { earlier?: Change; data: Data } {
  const ownIds = recordIds(data);
  for (const earlier of [...allUnsent()].reverse()) {
    const earlierIds = recordIdsOf(earlier);
    const longestMs = earlierIds.every(id => ownIds.includes(id)) ? ONE_BURST_MS : ONE_MOMENT_MS;
    const isJoinable =
      progress.get(earlier.key)?.isJoinable &&
      earlier.kind === name &&
      serverTime() - earlier.madeAt < longestMs;
    const joined = isJoinable ? join?.(earlier.data as Data, data) : undefined;
    if (joined) return { earlier, data: joined };
    if (earlierIds.some(id => ownIds.includes(id))) break;
  }
  return { data };
}

type Options = {
  /** Shows this message with an "Undo" button, and sends nothing until it has gone. */
  undo?: string;
  undoButton?: string;
  /**
   * For an "Undo" of what is already saved: when that was made. What others have asked for since
   * then stays.
   */
  madeAt?: number;
  /** Lets the pressed button show its new state first, because a long list takes a while. */
  showAfterPaint?: boolean;
};

/**
 * Changes what the household shares, or the user's settings. Resolves to the answer, or to
 * undefined if the change wasn't saved: the user has undone it, or has read why it was refused.
 */
export function change<Data, Answered extends Answer>(
  kind: ChangeKind<Data, Answered>,
  given: Data,
  { undo, undoButton = 'Undo', madeAt = serverTime(), showAfterPaint }: Options = {},
) {
  const { earlier, data } = undo ? { data: given } : joinWithEarlier(kind, given);
  const key = randomUUID();
  const made = {
    key,
    madeAt,
    memberSince: kind.isPersonal?.(data) ? undefined : memberSince(),
    kind: kind.name,
    data,
  };
  appStore.dispatch(madeChange(made, earlier?.key));

  const { timer: formerTimer, onEnd = [] } = progress.get(earlier?.key ?? '') ?? {};
  clearTimeout(formerTimer);
  progress.delete(earlier?.key ?? '');
  const sendAfterDelay = () => {
    const known = progress.get(key);
    if (known) progress.set(key, { ...known, timer: undefined });
    sendChanges();
  };
  const delayMs = undo ? UNDO_WINDOW_MS : kind.pauseMs?.(given);
  const ended = new Promise<Answered | undefined>(resolve => {
    progress.set(key, {
      timer: delayMs ? setTimeout(sendAfterDelay, delayMs) : undefined,
      isJoinable: !undo,
      onEnd: [...onEnd, resolve as (answer?: Answer) => void],
    });
  });
  // Further changes of the same press are sent together with this one.
  if (!delayMs) Promise.resolve().then(sendChanges);
  if (showAfterPaint) afterPaint().then(() => showChanges());
  else showChanges();

  const takeBack = () => {
    // The button can still be pressed while its toast slides out.
    if (progress.get(key)?.timer) giveUp(made);
  };
  if (undo)
    ToastService.showToastInModalWithAction(undo, undoButton, takeBack, undefined, UNDO_WINDOW_MS);
  return ended;
}

/**
 * For actions that go on after the answer to a change. Without a connection they needn't wait for
 * it: then this resolves to "waits".
 */
export const answerOrWait = <Answered>(answer: Promise<Answered>) =>
  Promise.race([
    answer,
    sendChanges().then<Answered | 'waits'>(error => (error ? 'waits' : answer)),
  ]);

/**
 * For the "Undo" of an addition: returns a function that tells what to delete. Until the addition is
 * saved, these are the ids that the device has given. Afterwards, what others had added before isn't
 * among them.
 */
export function createdBy(saving: Promise<Answer | undefined>, newIds: readonly string[]) {
  let ids = newIds;
  saving.then(answer => {
    ids = answer?.createdIds ?? [];
  });
  return () => ids;
}

/** Like `change`, but resolves to "waits" without a connection. */
export const changeOrWait = <Data, Answered extends Answer>(
  kind: ChangeKind<Data, Answered>,
  data: Data,
  options?: Options,
) => answerOrWait(change(kind, data, options));
