/**
 * Runs a limited number of tasks at the same time. Users take turns, so that nobody has to wait until
 * everything that somebody else has asked for is done. Where users aren't known, their networks are.
 */
export function fairQueue<User extends number | string>(mostAtOnce: number) {
  /** The tasks of each user. The next turn is that of the first user in the map. */
  const waiting = new Map<User, (() => void)[]>();
  let running = 0;

  function startNext() {
    const [turn] = waiting;
    if (!turn || running === mostAtOnce) return;
    const [userId, [start, ...later]] = turn;
    waiting.delete(userId);
    if (later.length > 0) waiting.set(userId, later);
    running += 1;
    start();
  }

  return async <Result>(userId: User, task: () => Promise<Result>) => {
    const turn = Promise.withResolvers<void>();
    waiting.set(userId, [...(waiting.get(userId) ?? []), turn.resolve]);
    startNext();
    await turn.promise;
    try {
      return await task();
    } finally {
      running -= 1;
      startNext();
    }
  };
}
