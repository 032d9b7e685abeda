import { DAY_MINUTES, MINUTE_MS } from '../dates/durations.ts';

type Count = { used: number; endsAt: number };

/**
 * Limits how often something may happen within some minutes, or how much of it, counted for each
 * key. With `lengthens`, whoever reaches the limit again and again has to wait twice as long each
 * time.
 */
export function rateLimit(most: number, minutes: number, { lengthens = false } = {}) {
  const counts = new Map<string, Count>();

  function startCount(key: string, minutes: number, mostOfKey: number) {
    const milliseconds = minutes * MINUTE_MS;
    const count = { used: 0, endsAt: Date.now() + milliseconds };
    counts.set(key, count);
    const end = () => {
      if (counts.get(key) !== count) return;
      counts.delete(key);
      if (lengthens && count.used >= mostOfKey) {
        startCount(key, Math.min(2 * minutes, DAY_MINUTES), mostOfKey);
      }
    };
    setTimeout(end, milliseconds).unref();
    return count;
  }

  return {
    /** Counts one more time, or returns false if the limit is reached. */
    allow(key: string, amount = 1) {
      if ((counts.get(key)?.used ?? 0) + amount > most) return false;
      this.add(key, amount);
      return true;
    },
    /**
     * Counts what has happened already, even beyond the limit. A negative amount takes it back.
     * This key may have a limit of its own.
     */
    add(key: string, amount: number, mostOfKey = most) {
      const count = counts.get(key) ?? startCount(key, minutes, mostOfKey);
      count.used = Math.max(0, count.used + amount);
    },
    used: (key: string) => counts.get(key)?.used ?? 0,
    minutesLeft: (key: string) =>
      Math.ceil(((counts.get(key)?.endsAt ?? Date.now()) - Date.now()) / MINUTE_MS),
    reset: (key: string) => counts.delete(key),
  };
}
