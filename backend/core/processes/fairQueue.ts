/** Whose task it is. Users aren't always known. */
export type TaskOwner = { network: string; userId?: number };

type Task = { userId?: number; round: number; start: () => void };

/**
 * Runs a limited number of tasks at the same time. Networks take turns, and in each of them its users, so that
 * nobody has to wait until everything that somebody else has asked for is done. One person can be many users.
 */
export function fairQueue(mostAtOnce: number) {
  /** The tasks of each network in their order. The next turn is that of the first network in the map. */
  const waiting = new Map<string, Task[]>();
  let running = 0;

  function startNext() {
    const [turn] = waiting;
    if (!turn || running === mostAtOnce) return;
    const [network, [{ start }, ...later]] = turn;
    waiting.delete(network);
    if (later.length > 0) waiting.set(network, later);
    running += 1;
    start();
  }

  /** A user's second task comes after the first ones of all others. */
  function add({ network, userId }: TaskOwner, start: () => void) {
    const tasks = waiting.get(network) ?? [];
    const round = tasks.filter(task => task.userId === userId).length;
    const after = tasks.findIndex(task => task.round > round);
    const place = after < 0 ? tasks.length : after;
    waiting.set(network, tasks.toSpliced(place, 0, { userId, round, start }));
  }

  return async <Result>(owner: TaskOwner, task: () => Promise<Result>) => {
    const turn = Promise.withResolvers<void>();
    add(owner, turn.resolve);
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
