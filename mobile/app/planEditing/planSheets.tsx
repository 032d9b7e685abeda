import { closeSheet, openSheet } from '../core/sheets';
import type { PlanNode } from '../plans/catalog/planFields';
import { StartPlanModal, startPlan } from './components/StartPlanModal';
import { SyncPlanToSlModal } from './components/SyncPlanToSlModal';

export const openSyncSheet = (plan: PlanNode) => openSheet(<SyncPlanToSlModal plan={plan} />);

/**
 * Replaces the sheet from which the plan is started. If the plan's food is already on the shopping
 * list, the plan starts without another question.
 */
export function openStartSheet(plan: PlanNode) {
  if (!plan.syncToSl) return openSheet(<StartPlanModal plan={plan} startNext />);
  closeSheet();
  startPlan(plan.id, { recipeIngredientIds: [], productIds: [] }, false);
}
