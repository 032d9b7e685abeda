import { useState } from 'react';
import { send } from '../core/data/send';
import { ToastService } from '../core/toast/toastService';
import type { PlanNode } from '../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { refetchPlan } from '../plans/refetchPlan';
import { openSyncSheet } from './planSheets';

/** Tells whether the plan's food is kept on the shopping list, and can change that. */
export function usePlanSync(plan: PlanNode) {
  const [wanted, setWanted] = useState<boolean>();
  const isOn = wanted ?? plan.syncToSl;
  const hasFood = plan.planitemSet.edges.some(({ node }) => node.recipe || node.product);

  const toggle = async () => {
    // The sheet asks which food to buy, and turns the switch on by itself.
    if (!isOn && hasFood) return openSyncSheet(plan);
    setWanted(!isOn);
    if (await send(EDIT_PLAN_MUTATION, { planId: plan.id, syncToSl: !isOn })) {
      if (isOn) ToastService.showToast('All Plan items removed from your Shopping List');
      await refetchPlan(plan);
    }
    setWanted(undefined);
  };
  return { isOn, toggle };
}
