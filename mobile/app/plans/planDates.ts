import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import type { Maybe } from '../core/utils/maybe';

dayjs.extend(utc);

export type DatedPlan = { planningToStartAt?: Maybe<string>; startedFollowingAt?: Maybe<string> };

/** The plan's first day. Its days are dates without a time zone, so they are counted in UTC. */
export function getPlanStart({ planningToStartAt, startedFollowingAt }: DatedPlan) {
  const start = planningToStartAt ?? startedFollowingAt;
  return start ? dayjs.utc(start) : undefined;
}

export const toDayKey = (day: dayjs.Dayjs) => day.format('YYYY-MM-DD');

/** What is today where the user is. */
export const getTodayKey = () => toDayKey(dayjs());
