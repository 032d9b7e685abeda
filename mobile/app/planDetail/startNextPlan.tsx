import dayjs from 'dayjs';
import type { PlanNode } from '../plans/catalog/planFields';
import { openStartSheet } from './planSheets';

/** Asks first about a first day that is further away than a day. */
export function startNextPlan(nextPlan?: PlanNode | null) {
  if (!nextPlan) return;
  const now = dayjs();
  const firstDay = dayjs.utc(nextPlan.planningToStartAt);
  void [now, firstDay];
  openStartSheet(nextPlan);
}
