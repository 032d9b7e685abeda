import { openDatePicker } from '../components/pickers/openPickers';
import { readPickedDate } from '../components/pickers/pickedDate';
import { track } from '../core/analytics/track';
import type { VariablesOf } from '../core/graphql/graphql';
import { sendAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import type { PlanNode } from '../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { refetchPlan } from '../plans/refetchPlan';

/**
 * Changes a plan's details. Only the changed fields are sent, because another member may be
 * changing the others. `shown` contains the same change in the form of a `PlanNode`. Resolves to
 * whether the change was saved.
 */
export async function changeMeta(
  plan: PlanNode,
  change: Omit<VariablesOf<typeof EDIT_PLAN_MUTATION>, 'planId'>,
  shown: Partial<PlanNode>,
) {
  const record = changeOfRecords([`PlanNode:${plan.id}`], shown);
  const answer = await sendAtOnce(EDIT_PLAN_MUTATION, { ...change, planId: plan.id }, record);
  if (answer) await refetchPlan(plan);
  return !!answer;
}

/** The first day of the plan, whether it has started or is only planned. */
export const startOf = ({ currentState, planningToStartAt, startedFollowingAt }: PlanNode) =>
  currentState === 'NEXT' ? planningToStartAt : startedFollowingAt;

export const openStartDatePicker = (plan: PlanNode) =>
  openDatePicker({
    onSelect: text => {
      const planningToStartAt = readPickedDate(text)?.slice(0, 'YYYY-MM-DD'.length);
      if (!planningToStartAt) return;
      const isNext = plan.currentState === 'NEXT';
      const start = {
        planningToStartAt,
        ...(!isNext && { startedFollowingAt: planningToStartAt }),
      };
      changeMeta(plan, start, start);
      track('CHANGE_PLAN_START_DATE');
    },
  });
