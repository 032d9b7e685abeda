const now = () => performance.now() / 1000;

/**
 * Counts the seconds that the user spends on each recipe. It compares clock times, because phones
 * slow down timers.
 */
export function createCookingTimes() {
  const seconds = new Map<string, number>();
  let running: { recipeId: string; since: number } | undefined;

  const add = (recipeId: string, more: number) =>
    seconds.set(recipeId, (seconds.get(recipeId) ?? 0) + more);

  /** Starts to count the time for this recipe, or stops counting. */
  const count = (recipeId?: string) => {
    if (running) add(running.recipeId, now() - running.since);
    running = recipeId ? { recipeId, since: now() } : undefined;
  };

  /** Returns the whole seconds that have been counted. */
  const read = (recipeId: string) => {
    count(running?.recipeId);
    return Math.floor(seconds.get(recipeId) ?? 0);
  };

  return { add, count, read };
}

export type CookingTimes = ReturnType<typeof createCookingTimes>;
