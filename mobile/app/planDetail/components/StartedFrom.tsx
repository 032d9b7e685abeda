import { StyleSheet, Text, View } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import type { PlanNode } from '../../plans/catalog/planFields';
import type { HeldPlan } from '../../plans/routes';
import UserReviews from '../../reviews/components/UserReviews';
import { PlanHeader } from './PlanHeader';

type Props = { caption: string; template: HeldPlan & { name: string | null } };

/** A template that a plan has to do with. */
export function LinkedTemplate({ caption, template }: Props) {
  const open = () =>
    NavigationService.pushStack('TemplatePlanDetailContainer', {
      planId: template.id,
      plan: template,
      onSelectPlan: NavigationService.goBack,
    });
  return (
    <View style={styles.block}>
      <Text style={styles.caption}>{caption}</Text>
      <PlanHeader onEdit={open} plan={template} style={styles.header} />
    </View>
  );
}

/** The template that the plan began with, to be rated by who followed it. */
export function StartedFrom({ plan }: { plan: PlanNode }) {
  const template = plan.copiedFrom;
  if (!template?.isTemplatePlan) return null;
  return (
    <>
      <LinkedTemplate caption="STARTED FROM TEMPLATE PLAN" template={template} />
      <UserReviews
        noOtherReviews
        noSubtitle
        // Its own items aren't known here; the pictures are those of the plan that it became.
        plan={{ ...template, planitemSet: plan.planitemSet }}
        planId={template.id}
        title="How was this template plan?"
        topBorder
      />
    </>
  );
}

const styles = StyleSheet.create({
  block: { backgroundColor: '#EEE', paddingTop: 20 },
  caption: { ...TEXTS.group, paddingHorizontal: 20 },
  header: { backgroundColor: '#EEE' },
});
