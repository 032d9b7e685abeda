import { openSheet } from '../core/sheets';
import type { PlanNode } from '../plans/catalog/planFields';
import { StartPlanModal, startPlan } from './components/StartPlanModal';
import { SyncPlanToSlModal } from './components/SyncPlanToSlModal';

export const openSyncSheet = (plan: PlanNode) => openSheet(<SyncPlanToSlModal plan={plan} />);

/** A plan whose food is on the list already starts without a question. */
export function openStartSheet(plan: PlanNode) {
  if (plan.syncToSl) startPlan({ recipeIngredientIds: [], productIds: [] }, false);
  else openSheet(<StartPlanModal plan={plan} startNext />);
}
