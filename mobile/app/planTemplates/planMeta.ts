import { openDatePicker } from '../components/pickers/openDatePicker';
import { readPickedDate } from '../components/pickers/pickedDate';
import { track } from '../core/analytics/track';
import { changeOrWait, defineChange } from '../core/data/change';
import type { VariablesOf } from '../core/data/graphql';
import type { PlanNode } from '../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { refetchPlan } from '../plans/refetchPlan';

type Edit = Omit<VariablesOf<typeof EDIT_PLAN_MUTATION>, 'planId'>;

const PLAN_DETAILS = defineChange<{ planId: string; edit: Edit; shown: Partial<PlanNode> }>({
  name: 'plan details',
  recordIds: ({ planId }) => [`PlanNode:${planId}`],
  fields: ({ shown }) => shown,
  send: ({ planId, edit }, post) => post(EDIT_PLAN_MUTATION, { ...edit, planId }),
  typed: ({ edit }) => [edit.title, edit.description],
  overtaken: ({ edit }, fields) =>
    fields.includes('name')
      ? `The plan has been renamed since, so "${edit.title}" was not saved`
      : 'The plan has been changed since, so your change was not saved',
});

/**
 * Changes a plan's details. Only the changed fields are sent, because another member may be
 * changing the others. `shown` contains the same change in the form of a `PlanNode`. Resolves to
 * false if the change was refused. Without a connection, it is saved later.
 */
export async function changeMeta(plan: PlanNode, edit: Edit, shown: Partial<PlanNode>) {
  const answer = await changeOrWait(PLAN_DETAILS, { planId: plan.id, edit, shown });
  if (answer && answer !== 'waits') await refetchPlan(plan);
  return !!answer;
}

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
