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
