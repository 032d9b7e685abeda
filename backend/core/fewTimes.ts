/** Counts what may happen only so often within some minutes, by whom or what it is about. */
export function fewTimes(most: number, minutes: number) {
  const times = new Map<string, number>();
  return {
    /** Counts once more, or returns false when it has happened too often. */
    mayHappen(key: string) {
      const before = times.get(key) ?? 0;
      if (before === most) return false;
      if (before === 0) setTimeout(() => times.delete(key), minutes * 60 * 1000).unref();
      times.set(key, before + 1);
      return true;
    },
    forget: (key: string) => times.delete(key),
  };
}
