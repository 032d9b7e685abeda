import dayjs from './dayjs';

export const toDayKey = (day: dayjs.Dayjs) => day.format('YYYY-MM-DD');

/** Returns today's date in the user's time zone. */
export const getTodayKey = () => toDayKey(dayjs());
