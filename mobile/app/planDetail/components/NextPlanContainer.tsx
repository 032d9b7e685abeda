import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { PlanNutrition } from '../../nutrition/components/PlanNutrition';
import type { PlanNode } from '../../plans/catalog/planFields';
import { RefreshControl } from '../../platform/RefreshControl';
import { planSettings } from '../planNavigation';
import { AddToPlanFAB, openAddToPlan } from './AddToPlanFAB';
import { PlanAuthorQuote } from './PlanAuthorQuote';
import { PlanHeader } from './PlanHeader';
import { PlanItemsList } from './PlanItemsList';

type Props = { plan: PlanNode; onRefresh: () => unknown; onStartNextPlan: () => void };

const Invitation = () => (
  <Pressable accessibilityRole="button" onPress={openAddToPlan} style={styles.invitation}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/plan/diet-large.png')}
      style={styles.food}
    />
    <Text style={styles.title}>Plan your meals for next week</Text>
    <Text style={styles.link}>Add meals to your plan</Text>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/plan/add-with-arrow.png')}
      style={styles.add}
    />
  </Pressable>
);

/** The plan that the household prepares while it follows another one. */
export function NextPlanContainer({ plan, onRefresh, onStartNextPlan }: Props) {
  const edit = planSettings(plan);
  const header = <PlanHeader onEdit={edit} onStartNextPlan={onStartNextPlan} plan={plan} />;
  if (plan.planitemSet.edges.length === 0) {
    return (
      <ScrollView refreshControl={<RefreshControl onRefresh={onRefresh} />}>
        {header}
        <Invitation />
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
  invitation: { alignItems: 'center', gap: 8, padding: 30 },
  food: { height: 120, marginBottom: 8, width: 180 },
  title: TEXTS.section,
  // Small green letters on white are hard to read in the accent's own tone.
  link: { color: '#0A8A58', fontFamily: 'Lato-Bold', fontSize: 16 },
  add: { height: 56, marginTop: 12, width: 56 },
  end: { height: 100 },
});
