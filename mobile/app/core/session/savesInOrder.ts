/** A change that can still be undone. */
type Delayed = { send: () => Promise<unknown>; timer: ReturnType<typeof setTimeout> };

const delayed = new Set<Delayed>();
/** For each record, the latest change that was sent and isn't answered yet. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Functions that end the wait for earlier answers: each sends its change before it returns.
 */
const inLine = new Set<() => void>();

const afterAnswers = <Answer>(earlier: Promise<unknown>[], save: () => Promise<Answer>) =>
  new Promise<Answer>(resolve => {
    const go = () => {
      if (inLine.delete(go)) resolve(save());
    };
    inLine.add(go);
    Promise.allSettled(earlier).then(go);
  });

/**
 * For requests whose sender waits for the answer, such as a form: sends one after all earlier ones
 * about the same records have been answered. Everything else is changed with `core/changes`.
 */
export function saveInOrder<Answer>(recordIds: readonly string[], save: () => Promise<Answer>) {
  const earlier = recordIds.flatMap(id => underWay.get(id) ?? []);
  const sent = earlier.length > 0 ? afterAnswers(earlier, save) : save();
  for (const id of recordIds) underWay.set(id, sent);

  const finish = () => {
    for (const id of recordIds) if (underWay.get(id) === sent) underWay.delete(id);
  };
  sent.then(finish, finish);
  return sent;
}

/** Returns false when the change has been sent already. */
function cancel(change: Delayed) {
  clearTimeout(change.timer);
  return delayed.delete(change);
}

const sendNow = (change: Delayed) => (cancel(change) ? change.send() : undefined);

/**
 * Calls `save` when the change can no longer be undone. Returns a function that cancels it, and
 * tells whether it was still in time.
 */
export function saveUnlessUndone(save: () => Promise<unknown>, undoWindowMs: number) {
  const change: Delayed = {
    send: save,
    timer: setTimeout(() => sendNow(change), undoWindowMs),
  };
  delayed.add(change);
  return () => cancel(change);
}

/**
 * Sends everything at once, because the application may be closed at any time. Returns whether a
 * change was still delayed.
 */
export function sendDelayedSaves() {
  const wasAnyDelayed = delayed.size > 0;
  for (const change of delayed) sendNow(change);
  for (const go of inLine) go();
  return wasAnyDelayed;
}

/**
 * Called before signing out. Resolves when everything has been saved. Later answers are ignored, so
 * nothing may wait for them.
 */
export function sendPendingSaves() {
  const hurried = [...delayed].map(async change => sendNow(change));
  const all = Promise.allSettled([...hurried, ...underWay.values()]);
  underWay.clear();
  return all;
}
