import { ScrollView, StyleSheet, View } from 'react-native';
import { PlanNutrition } from '../../nutrition/components/PlanNutrition';
import { AddToPlanFAB, openAddToPlan } from '../../planEditing/components/AddToPlanFAB';
import { PlanAuthorQuote } from '../../planEditing/components/PlanAuthorQuote';
import { PlanHeader } from '../../planEditing/components/PlanHeader';
import { PlanInvitation } from '../../planEditing/components/PlanInvitation';
import { PlanItemsList } from '../../planEditing/components/PlanItemsList';
import { planSettings } from '../../planEditing/planNavigation';
import type { PlanNode } from '../../plans/catalog/planFields';
import { RefreshControl } from '../../platform/controls/RefreshControl';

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
