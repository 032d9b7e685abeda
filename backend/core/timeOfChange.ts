/**
 * When a change was made, and on which device. It may arrive much later, because a device waits for
 * a connection or for the end of an "Undo".
 */
export type Made = { at: string; on: string | null };

/**
 * By session: how much later the fastest of the last requests arrived than it was sent. This is
 * mostly the difference between the device's clock and this server's.
 */
const clockDifferences = new Map<string, { ms: number; measuredAt: number }>();

/** When a request seems to take longer, somebody has set the device's clock. */
const LONGEST_WAY_MS = 60_000;

/** Clocks drift, and phones correct theirs by seconds. Each difference is therefore only used so long. */
const MEASURED_ANEW_MS = 10 * 60_000;

/**
 * Returns how long a request was on its way. On a slow line that is seconds, in which others may
 * have changed the same things.
 */
export function secondsOnTheWay(session: string, sentAt: number) {
  const now = Date.now();
  const difference = now - sentAt;
  const known = clockDifferences.get(session);
  if (known && now - known.measuredAt < MEASURED_ANEW_MS) {
    const wayMs = difference - known.ms;
    if (wayMs > 0 && wayMs < LONGEST_WAY_MS) return wayMs / 1000;
  }
  clockDifferences.set(session, { ms: difference, measuredAt: now });
  return 0;
}

const YEAR_S = 365 * 86_400;

type Arguments = { madeSecondsAgo?: number | null; deviceUuid?: string | null };

export const madeOf = ({ madeSecondsAgo, deviceUuid }: Arguments = {}): Made => ({
  at: new Date(
    Date.now() - Math.min(Math.max(madeSecondsAgo ?? 0, 0), YEAR_S) * 1000,
  ).toISOString(),
  on: deviceUuid ?? null,
});

/**
 * Leaves out items that another device has changed since. A device sends its own changes in order,
 * so none of them can be outdated by its own last one. Takes `at` and `on` as values.
 */
export const NOT_CHANGED_SINCE = '(changedAt IS NULL OR changedAt <= ? OR changedOn = ?)';
