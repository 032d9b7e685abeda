import type dayjs from './dayjs';

export const toDayKey = (day: dayjs.Dayjs) => day.format('YYYY-MM-DD');

const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * Returns today's date in the user's time zone. It doesn't use dayjs, which is too slow for every
 * row of a long list.
 */
export function getTodayKey() {
  const now = new Date();
  return `${now.getFullYear()}-${twoDigits(now.getMonth() + 1)}-${twoDigits(now.getDate())}`;
}

const MILLISECONDS_PER_DAY = 86_400_000;

const dayNumber = (time: Date) =>
  Date.UTC(time.getFullYear(), time.getMonth(), time.getDate()) / MILLISECONDS_PER_DAY;

/**
 * Returns 0 for any time today, 1 for yesterday, -1 for tomorrow, in the user's time zone. Like
 * people, it counts days by the calendar: what was bought last night is a day old this morning.
 */
export const daysSince = (time: Date) => dayNumber(new Date()) - dayNumber(time);
