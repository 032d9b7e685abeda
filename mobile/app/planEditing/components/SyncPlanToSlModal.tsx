import { LoadingModal } from '../../components/sheets/LoadingModal';
import { send } from '../../core/data/send';
import { openSheetAbove, useSheet } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import type { PlanKind } from '../../plans/catalog/planFields';
import { SYNC_PLAN_TO_SL_MUTATION } from '../../plans/catalog/planMutations';
import { refetchPlan } from '../../plans/refetchPlan';
import { ChoosePlanFood, type FoodChoice } from './ChoosePlanFood';

async function sync(plan: PlanKind, { recipeIngredientIds, productIds }: FoodChoice) {
  const close = openSheetAbove(<LoadingModal text="SYNCING THE PLAN TO YOUR SHOPPING LIST" />);
  const isSynced = await send(
    SYNC_PLAN_TO_SL_MUTATION,
    { planId: plan.id, recipeIngredientIds, productIds },
    'Could not sync the Plan to your Shopping List. Please, try again later.',
  );
  close();
  if (!isSynced) return false;
  ToastService.showToast('The Plan has been synced to your Shopping List');
  refetchPlan(plan);
  return true;
}

/** Starts to keep a plan's food on the shopping list, beginning with what the user selects. */
export function SyncPlanToSlModal({ plan }: { plan: PlanKind }) {
  const { closeSheet } = useSheet();
  return (
    <ChoosePlanFood
      onChoose={async choice => {
        if (await sync(plan, choice)) closeSheet();
      }}
      plan={plan}
      type="Shopping List"
      waitingText="PREPARING TO SYNC"
    />
  );
}
SyncPlanToSlModal.displayName = 'SyncPlanToSlModal';
