const now = () => performance.now() / 1000;

/** Counts the seconds spent on each recipe, by the clock: phones slow the timers of applications. */
export function createCookingTimes() {
  const seconds = new Map<string, number>();
  let running: { recipeId: string; since: number } | undefined;

  const add = (recipeId: string, more: number) =>
    seconds.set(recipeId, (seconds.get(recipeId) ?? 0) + more);

  /** From now on the time counts for this recipe, or for none. */
  const count = (recipeId?: string) => {
    if (running) add(running.recipeId, now() - running.since);
    running = recipeId ? { recipeId, since: now() } : undefined;
  };

  /** The whole seconds so far. */
  const read = (recipeId: string) => {
    count(running?.recipeId);
    return Math.floor(seconds.get(recipeId) ?? 0);
  };

  return { add, count, read };
}

export type CookingTimes = ReturnType<typeof createCookingTimes>;
