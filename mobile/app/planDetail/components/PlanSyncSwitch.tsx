import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import { send } from '../../core/graphql/send';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import type { PlanNode } from '../../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { refetchPlan } from '../../plans/refetchPlan';
import { openSyncSheet } from '../planSheets';

/** Keeps the plan's food on the shopping list. */
export function PlanSyncSwitch({ plan }: { plan: PlanNode }) {
  const [wanted, setWanted] = useState<boolean>();
  const isOn = wanted ?? plan.syncToSl;
  const hasFood = plan.planitemSet.edges.some(({ node }) => node.recipe || node.product);

  const toggle = async () => {
    // The sheet asks what goes on the list, and turns it on itself.
    if (!isOn && hasFood) return openSyncSheet(plan);
    setWanted(!isOn);
    if (await send(EDIT_PLAN_MUTATION, { planId: plan.id, syncToSl: !isOn })) {
      if (isOn) ToastService.showToast('All Plan items removed from your Shopping List');
      await refetchPlan(plan);
    }
    setWanted(undefined);
  };
  return (
    <Pressable accessible={false} onPress={toggle} style={styles.row} tabIndex={-1}>
      <Text style={styles.caption}>SYNC WITH SHOPPING LIST</Text>
      <ThemeSwitch name="Sync with shopping list" onValueChange={toggle} value={isOn} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 10 },
  caption: { ...TEXTS.group, fontSize: 11 },
});
