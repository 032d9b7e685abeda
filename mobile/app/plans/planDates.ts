import dayjs from '../core/utils/dayjs';
import type { Maybe } from '../core/utils/maybe';

export type DatedPlan = { planningToStartAt?: Maybe<string>; startedFollowingAt?: Maybe<string> };

/**
 * Returns the plan's first day. Plans have dates without a time zone, so they are calculated in
 * UTC.
 */
export function getPlanStart({ planningToStartAt, startedFollowingAt }: DatedPlan) {
  const start = planningToStartAt ?? startedFollowingAt;
  return start ? dayjs.utc(start) : undefined;
}
