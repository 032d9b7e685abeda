import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Explanation } from '../../components/common/Explanation';
import { ThemeButton } from '../../components/common/ThemeButton';
import { isBuilt } from '../../core/navigation/builtScreens';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import { PlanNutrition } from '../../nutrition/components/PlanNutrition';
import type { PlanNode } from '../../plans/catalog/planFields';
import { RefreshControl } from '../../platform/RefreshControl';
import UserReviews from '../../reviews/components/UserReviews';
import { planSettings } from '../planNavigation';
import { AddToPlanFAB, openAddToPlan } from './AddToPlanFAB';
import { PlanAuthorQuote } from './PlanAuthorQuote';
import { PlanHeader } from './PlanHeader';
import { PlanItemsList } from './PlanItemsList';

/** The template that the plan began with, to be rated by who followed it. */
function StartedFrom({ plan }: { plan: PlanNode }) {
  const template = plan.copiedFrom;
  if (!template?.isTemplatePlan) return null;
  const open = () =>
    NavigationService.navigate('TemplatePlanDetailContainer', {
      planId: template.id,
      plan: template,
      onSelectPlan: NavigationService.goBack,
    });
  return (
    <View style={styles.template}>
      <Text style={styles.caption}>STARTED FROM TEMPLATE PLAN</Text>
      <PlanHeader
        onEdit={isBuilt('TemplatePlanDetailContainer') ? open : undefined}
        plan={template}
        style={styles.templateHeader}
      />
      <UserReviews
        noOtherReviews
        noSubtitle
        // Its own items aren't known here; the pictures are those of the plan that it became.
        plan={{ ...template, planitemSet: plan.planitemSet }}
        planId={template.id}
        title="How was this template plan?"
        topBorder
      />
    </View>
  );
}

type Props = {
  plan: PlanNode;
  /** There is something to start. */
  hasNextPlan: boolean;
  onRefresh: () => unknown;
  onStartNextPlan: () => void;
};

/** The plan that the household follows. */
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
              <StartedFrom plan={plan} />
              <View style={styles.end} />
            </>
          }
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
  template: { backgroundColor: '#EEE', paddingTop: 20 },
  caption: { ...TEXTS.group, paddingHorizontal: 20 },
  templateHeader: { backgroundColor: '#EEE' },
  end: { height: 150 },
  empty: { alignItems: 'center', gap: 16, padding: 40 },
  picture: { height: 80, width: 96 },
  start: { flexGrow: 0, width: 210 },
});
