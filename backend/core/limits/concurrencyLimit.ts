/** Limits how much may go on at the same time, counted for each key. */
export function concurrencyLimit(most: number) {
  const running = new Map<string, number>();
  return {
    /**
     * Returns whether it may start. Then `end` has to be called with the same amount. This key may
     * have a limit of its own.
     */
    start(key: string, amount = 1, mostOfKey = most) {
      const before = running.get(key) ?? 0;
      if (before + amount > mostOfKey) return false;
      running.set(key, before + amount);
      return true;
    },
    end(key: string, amount = 1) {
      const left = (running.get(key) ?? 0) - amount;
      if (left > 0) running.set(key, left);
      else running.delete(key);
    },
  };
}
