import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import { PlanNutrition } from '../../nutrition/components/PlanNutrition';
import { AddToPlanFAB, openAddToPlan } from '../../planEditing/components/AddToPlanFAB';
import { MakeTemplatePlanCard } from '../../planEditing/components/MakeTemplatePlanCard';
import { PlanAuthorQuote } from '../../planEditing/components/PlanAuthorQuote';
import { PlanHeader } from '../../planEditing/components/PlanHeader';
import { PlanItemsList } from '../../planEditing/components/PlanItemsList';
import { StartedFrom } from '../../planEditing/components/StartedFrom';
import { planSettings } from '../../planEditing/planNavigation';
import type { PlanNode } from '../../plans/catalog/planFields';
import { RefreshControl } from '../../platform/controls/RefreshControl';

type Props = {
  plan: PlanNode;
  /** Whether there is a next plan that can be started. */
  hasNextPlan: boolean;
  onRefresh: () => unknown;
  onStartNextPlan: () => void;
};

/** Shows the plan that the household follows. */
export function FollowPlanContainer({ plan, hasNextPlan, onRefresh, onStartNextPlan }: Props) {
  const header = (
    <PlanHeader onEdit={planSettings()} onStartNextPlan={onStartNextPlan} plan={plan} />
  );
  return (
    <>
      {plan.planitemSet.edges.length > 0 ? (
        <PlanItemsList
          above={header}
          below={
            <>
              <PlanAuthorQuote isOwn plan={plan} />
              <PlanNutrition onEdit={planSettings()} plan={plan} topBorder />
              <MakeTemplatePlanCard plan={plan} />
              <StartedFrom plan={plan} />
              <View style={styles.end} />
            </>
          }
          // Another plan begins at its top.
          key={plan.id}
          onAllCategories={openAddToPlan}
          onRefresh={onRefresh}
          plan={plan}
          viewingPlan="CURRENT"
        />
      ) : (
        <ScrollView refreshControl={<RefreshControl onRefresh={onRefresh} />}>
          {header}
          <View style={styles.empty}>
            <Image
              resizeMode="contain"
              source={require('../../../assets/icons/plan/plan-clean.png')}
              style={styles.picture}
            />
            <Explanation>
              Your current plan syncs to the shopping list and shows the meals you planned to eat
            </Explanation>
            {hasNextPlan && (
              <ThemeButton onPress={onStartNextPlan} style={styles.start} text="START NEXT PLAN" />
            )}
          </View>
        </ScrollView>
      )}
      <AddToPlanFAB alwaysDisplay plan={plan} />
    </>
  );
}

const styles = StyleSheet.create({
  end: { height: 150 },
  empty: { alignItems: 'center', gap: 16, padding: 40 },
  picture: { height: 80, width: 96 },
  start: { flexGrow: 0, width: 210 },
});
