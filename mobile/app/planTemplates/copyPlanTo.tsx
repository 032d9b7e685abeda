import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import { appStore } from '../core/store/appStore';
import { SelectAvailablePlanModal } from '../planDetail/components/SelectAvailablePlanModal';
import { StartPlanModal } from '../planDetail/components/StartPlanModal';
import { copyPlan } from '../planDetail/copyPlan';
import type { PlanKind, PlanNode } from '../plans/catalog/planFields';
import type { AvailablePlan } from '../plans/catalog/plansCatalog';
import { openPlanAt } from '../plans/planContainerRef';
import { getPlanState } from '../plans/planState';
import { refetchPlan } from '../plans/refetchPlan';

/** Leads from the plan that was copied to the one that now holds its items, by default the current one. */
function showFilledPlan(target?: PlanKind) {
  if (target?.isTemplatePlan) {
    NavigationService.goBack();
    NavigationService.navigate('TemplatePlanDetailContainer', { planId: target.id });
    return;
  }
  openPlanAt(target?.currentState === 'NEXT' ? 'onViewNext' : 'onViewCurrent');
}

type Copied = Pick<PlanNode, 'id' | 'planitemSet'>;

/**
 * Asks which plan takes the items of this one, and copies them. Whoever is new to plans isn't asked:
 * theirs is the current one, for which they choose what to buy.
 */
export function copyPlanTo(plan: Copied, onSelectPlan?: () => void) {
  const finish = onSelectPlan ?? showFilledPlan;
  const intoCurrentPlan = (target?: AvailablePlan) => (
    <StartPlanModal copyingToPlanId={target?.id} onPlanCopied={() => finish()} plan={plan} />
  );
  if (getPlanState(appStore.getState()).planOnboarding) return openSheet(intoCurrentPlan());

  const copy = async (target: AvailablePlan) => {
    if (target.currentState === 'FOLLOWING') return openSheet(intoCurrentPlan(target));
    if (!(await copyPlan({ planToCopyId: plan.id, copyingToPlanId: target.id }))) return;
    refetchPlan(target).then(() => finish(target));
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
