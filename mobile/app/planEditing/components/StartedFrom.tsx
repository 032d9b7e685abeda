import { StyleSheet, Text, View } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import type { PlanNode } from '../../plans/catalog/planFields';
import type { HeldPlan } from '../../plans/routes';
import { UserReviews } from '../../reviews/components/UserReviews';
import { PlanHeader } from './PlanHeader';

type Props = { caption: string; template: HeldPlan & { name: string | null } };

/** A link to a template that is related to the plan. */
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

/** Shows the template that the plan was copied from, and lets the user rate it. */
export function StartedFrom({ plan }: { plan: PlanNode }) {
  const template = plan.copiedFrom;
  if (!template?.isTemplatePlan) return null;
  return (
    <>
      <LinkedTemplate caption="STARTED FROM TEMPLATE PLAN" template={template} />
      <UserReviews
        noOtherReviews
        noSubtitle
        // The template's own items aren't loaded, so the pictures come from the plan that was
        // copied from it.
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
