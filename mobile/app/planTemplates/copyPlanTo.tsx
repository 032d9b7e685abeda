import { NavigationService } from '../core/navigation/navigationService';
import { getOpenRoute } from '../core/navigation/navigationState';
import { openSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { SelectAvailablePlanModal } from '../planEditing/components/SelectAvailablePlanModal';
import { StartPlanModal } from '../planEditing/components/StartPlanModal';
import { copyPlan } from '../planEditing/copyPlan';
import type { PlanKind, PlanNode } from '../plans/catalog/planFields';
import type { AvailablePlan } from '../plans/catalog/plansCatalog';
import { openPlanAt } from '../plans/planContainerRef';
import { getPlanState } from '../plans/planState';
import { PLAN_NAMES } from '../plans/planValues';
import { refetchPlan } from '../plans/refetchPlan';

/** After copying, opens the plan that received the items; by default, the current one. */
function showFilledPlan(target?: PlanKind) {
  if (target?.isTemplatePlan) {
    NavigationService.goBack();
    NavigationService.navigate('TemplatePlanDetailContainer', { planId: target.id });
    return;
  }
  openPlanAt(target?.currentState === 'NEXT' ? 'onViewNext' : 'onViewCurrent');
}

const toldName = ({ currentState, name }: AvailablePlan) => {
  const own = PLAN_NAMES[currentState ?? ''];
  return own ? `your ${own.toLowerCase()}` : `“${name}”`;
};

type Copied = PlanKind & Pick<PlanNode, 'planitemSet'>;

/**
 * Asks into which plan to copy this plan's items. During the introduction to plans, the current
 * plan is used without asking, and the user chooses what to buy.
 */
export function copyPlanTo(plan: Copied, onSelectPlan?: () => void) {
  const screen = getOpenRoute();
  const finish = (target?: AvailablePlan) => {
    // Whoever has gone on to another screen meanwhile stays there.
    const isWaiting = getOpenRoute()?.key === screen?.key;
    if (isWaiting && !onSelectPlan) return showFilledPlan(target);
    if (isWaiting) onSelectPlan?.();
    // The screen may stay as it was, or show another plan than the one with the items.
    const name = target ? toldName(target) : 'your current plan';
    ToastService.showToast(`All items were copied to ${name}`);
  };
  const intoCurrentPlan = (target?: AvailablePlan) => (
    <StartPlanModal copyingToPlanId={target?.id} onPlanCopied={() => finish()} plan={plan} />
  );
  if (getPlanState(appStore.getState()).planOnboarding) return openSheet(intoCurrentPlan());

  const copy = async (target: AvailablePlan) => {
    if (target.currentState === 'FOLLOWING') return openSheet(intoCurrentPlan(target));
    if (!(await copyPlan({ planToCopyId: plan.id, copyingToPlanId: target.id }))) return;
    await refetchPlan(target);
    finish(target);
  };
  openSheet(
    <SelectAvailablePlanModal
      exceptId={plan.id}
      onSelect={copy}
      subtitle="Select the plan you want to copy the items to"
      title="Copy All Items"
    />,
  );
}
