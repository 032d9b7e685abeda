import { Pressable, StyleSheet, Text } from 'react-native';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { TEXTS } from '../../core/theme/texts';
import type { PlanNode } from '../../plans/catalog/planFields';
import { usePlanSync } from '../usePlanSync';

/** A switch that keeps the plan's food on the shopping list. */
export function PlanSyncSwitch({ plan }: { plan: PlanNode }) {
  const { isOn, toggle } = usePlanSync(plan);
  return (
    // Otherwise, a press on the switch would also be one on the header, which opens
    // the plan's settings.
    <Pressable accessible={false} style={styles.row} tabIndex={-1}>
      <Pressable accessible={false} hitSlop={10} onPress={toggle} tabIndex={-1}>
        <Text style={styles.caption}>SYNC WITH SHOPPING LIST</Text>
      </Pressable>
      <ThemeSwitch name="Sync with shopping list" onValueChange={toggle} value={isOn} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // At the right edge, even if long dates leave it a line of its own.
  row: { alignItems: 'center', flexDirection: 'row', gap: 10, marginLeft: 'auto' },
  caption: { ...TEXTS.group, fontSize: 11 },
});
