import type { User } from '../graphql/context.ts';
import { type ChangeTime, latestChangeTime, OLDEST_CHANGE_S } from './changeTimes.ts';

let latest = latestChangeTime();
/** How much the server's time is ahead of a clock that was set back. */
let ahead = 0;

/**
 * Returns the time by which changes are ordered. It never runs backwards: if the clock is set back,
 * even while the server is stopped, it continues from the latest time. Otherwise new changes would
 * seem older than those that are stored, and be ignored.
 */
function serverTime() {
  const clock = Date.now();
  if (clock >= latest) ahead = 0;
  else if (clock + ahead < latest) ahead = latest - clock;
  latest = clock + ahead;
  return latest;
}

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
  const now = serverTime();
  const difference = now - sentAt;
  const known = clockDifferences.get(session);
  if (known && now - known.measuredAt < MEASURED_ANEW_MS) {
    const wayMs = difference - known.ms;
    if (wayMs > 0 && wayMs < LONGEST_WAY_MS) return wayMs / 1000;
  }
  clockDifferences.set(session, { ms: difference, measuredAt: now });
  return 0;
}

/**
 * Whether a change of the whole household was made before the user moved into it. Then it was meant
 * for the former one: another device of the user has been offline since.
 */
export const isForFormerHousehold = (
  { joinedHouseholdAt }: Pick<User, 'joinedHouseholdAt'>,
  { at }: ChangeTime,
) => joinedHouseholdAt !== null && at < joinedHouseholdAt;

type Arguments = { madeSecondsAgo?: number | null; deviceUuid?: string | null };

export const timeOfChange = ({ madeSecondsAgo, deviceUuid }: Arguments = {}): ChangeTime => ({
  at: new Date(
    serverTime() - Math.min(Math.max(madeSecondsAgo ?? 0, 0), OLDEST_CHANGE_S) * 1000,
  ).toISOString(),
  device: deviceUuid ?? null,
});
