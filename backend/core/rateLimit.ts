/** Limits how often something may happen within some minutes, counted for each key. */
export function rateLimit(most: number, minutes: number) {
  const times = new Map<string, number>();
  return {
    /** Counts one more time, or returns false if the limit is reached. */
    allow(key: string) {
      const before = times.get(key) ?? 0;
      if (before === most) return false;
      if (before === 0) setTimeout(() => times.delete(key), minutes * 60 * 1000).unref();
      times.set(key, before + 1);
      return true;
    },
    reset: (key: string) => times.delete(key),
  };
}
