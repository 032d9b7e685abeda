import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { PlanPictures } from '../../planEditing/components/PlanPictures';
import type { ListedPlan } from '../../plans/catalog/planFields';
import { PlanFacts } from './PlanFacts';

type Props = { plan: ListedPlan; onSelectPlan: (plan: ListedPlan) => void };

/** A plan in a list, with its pictures and its most important facts. */
export const TemplatePlanItem = memo(function TemplatePlanItem({ plan, onSelectPlan }: Props) {
  const select = () => onSelectPlan(plan);
  return (
    <View style={styles.card}>
      <PlanPictures onPress={select} plan={plan}>
        <Pressable accessible={false} onPress={select} style={styles.empty} tabIndex={-1}>
          <Text style={TEXTS.note}>No items for this plan</Text>
        </Pressable>
      </PlanPictures>
      <Pressable accessibilityRole="button" onPress={select} style={styles.texts}>
        <Text style={TEXTS.title}>{plan.name}</Text>
        <PlanFacts plan={plan} />
      </Pressable>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 5,
    gap: 14,
    paddingVertical: 20,
  },
  empty: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 6,
    borderWidth: 1,
    minHeight: 100,
    justifyContent: 'center',
    marginHorizontal: 20,
  },
  texts: { gap: 8, paddingHorizontal: 20 },
});
