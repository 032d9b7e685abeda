import { ScrollView, StyleSheet, View } from 'react-native';
import { PlanNutrition } from '../../nutrition/components/PlanNutrition';
import type { PlanNode } from '../../plans/catalog/planFields';
import { RefreshControl } from '../../platform/RefreshControl';
import { planSettings } from '../planNavigation';
import { AddToPlanFAB, openAddToPlan } from './AddToPlanFAB';
import { PlanAuthorQuote } from './PlanAuthorQuote';
import { PlanHeader } from './PlanHeader';
import { PlanInvitation } from './PlanInvitation';
import { PlanItemsList } from './PlanItemsList';

type Props = { plan: PlanNode; onRefresh: () => unknown; onStartNextPlan: () => void };

/** Shows the plan that the household prepares while it follows another one. */
export function NextPlanContainer({ plan, onRefresh, onStartNextPlan }: Props) {
  const edit = planSettings(plan);
  const header = <PlanHeader onEdit={edit} onStartNextPlan={onStartNextPlan} plan={plan} />;
  if (plan.planitemSet.edges.length === 0) {
    return (
      <ScrollView refreshControl={<RefreshControl onRefresh={onRefresh} />}>
        {header}
        <PlanInvitation title="Plan your meals for next week" />
      </ScrollView>
    );
  }
  return (
    <>
      <PlanItemsList
        above={header}
        below={
          <>
            <PlanAuthorQuote isOwn plan={plan} />
            <PlanNutrition onEdit={edit} plan={plan} topBorder />
            <View style={styles.end} />
          </>
        }
        onAllCategories={openAddToPlan}
        onRefresh={onRefresh}
        plan={plan}
        viewingPlan="NEXT"
      />
      <AddToPlanFAB plan={plan} />
    </>
  );
}

const styles = StyleSheet.create({
  end: { height: 100 },
});
