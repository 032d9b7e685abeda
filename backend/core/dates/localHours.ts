import { memoize } from '../memoize.ts';
import { DAY_MS, HOUR_MS } from './durations.ts';
import { timeZoneOr } from './timeZones.ts';

/**
 * Used until a device has told where the user is: the middle of the country whose stores we know.
 * When it is day there, it is day on both coasts.
 */
const USUAL_TIME_ZONE = 'America/Chicago';

const clockIn = memoize(
  (timeZone: string) =>
    new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' }),
);

/** What a clock in the user's time zone shows, as the moment at which a clock in UTC shows it. */
const shownAt = (timeZone: string | null, moment: number) =>
  Date.parse(`${clockIn(timeZoneOr(USUAL_TIME_ZONE, timeZone)).format(moment).replace(' ', 'T')}Z`);

const dateOf = (shown: number) => new Date(shown).toISOString().slice(0, 10);

/** An hour of a clock on the wall, such as 9 o'clock on "2026-03-31". */
export type LocalHour = {
  date: string;
  /** From 0 (Monday) to 6. */
  weekday: number;
  hour: number;
  /** When it begins. */
  at: number;
};

const localHour = (shown: number, at: number): LocalHour => ({
  date: dateOf(shown),
  weekday: (new Date(shown).getUTCDay() + 6) % 7,
  hour: new Date(shown).getUTCHours(),
  at,
});

export const localHourAt = (timeZone: string | null, moment: number) =>
  localHour(shownAt(timeZone, moment), moment);

/**
 * Returns the moment at which the clock shows this time. An hour that comes twice in autumn counts
 * once, and one that is skipped in spring begins with the next.
 */
function momentOf(timeZone: string | null, shown: number) {
  const differenceAt = (moment: number) => shownAt(timeZone, moment) - moment;
  const [before, after] = [differenceAt(shown - DAY_MS), differenceAt(shown + DAY_MS)];
  const isAfterChange =
    differenceAt(shown - before) !== before && differenceAt(shown - after) === after;
  return shown - (isAfterChange ? after : before);
}

/** Returns the hours that begin after `from` and not later than `to` where the user is. */
export function hoursBegun(timeZone: string | null, from: number, to: number) {
  const hours: LocalHour[] = [];
  const first = Math.floor(shownAt(timeZone, from) / HOUR_MS) * HOUR_MS;
  const last = shownAt(timeZone, to) + HOUR_MS;
  for (let shown = first; shown <= last; shown += HOUR_MS) {
    const at = momentOf(timeZone, shown);
    if (at > from && at <= to) hours.push(localHour(shown, at));
  }
  return hours;
}

/** Returns the hours that a traveller's clock has skipped, because it is later at the new place. */
export function hoursSkipped(formerZone: string | null, timeZone: string | null, moment: number) {
  const skippedMs = shownAt(timeZone, moment) - shownAt(formerZone, moment);
  return hoursBegun(timeZone, moment - skippedMs, moment);
}

const MORNING = 8;
const NIGHT = 21;

/** Returns the end of the night, or nothing by day. */
export function endOfNight(timeZone: string | null, moment: number) {
  const shown = shownAt(timeZone, moment);
  const midnight = Math.floor(shown / DAY_MS) * DAY_MS;
  const hour = (shown - midnight) / HOUR_MS;
  if (hour >= MORNING && hour < NIGHT) return undefined;
  return momentOf(timeZone, midnight + (hour < MORNING ? 0 : DAY_MS) + MORNING * HOUR_MS);
}

export const endOfDay = (timeZone: string | null, moment: number) =>
  momentOf(timeZone, (Math.floor(shownAt(timeZone, moment) / DAY_MS) + 1) * DAY_MS);

export const dayAfter = (date: string, days = 1) => dateOf(Date.parse(date) + days * DAY_MS);
