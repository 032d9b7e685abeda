import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { PlanPictures } from '../../planEditing/components/PlanPictures';
import type { ListedPlan } from '../../plans/catalog/planFields';
import { PlanFacts } from './PlanFacts';

type Props = { plan: ListedPlan; onSelectPlan: (plan: ListedPlan) => void };

/**
 * Plans that other users share stand among those of the application, so they name who wrote them.
 */
function Author({ user }: Pick<ListedPlan, 'user'>) {
  const name = [user?.firstName, user?.lastName].filter(Boolean).join(' ');
  return user && <Text style={TEXTS.detail}>{`By ${name || 'another user'}`}</Text>;
}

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
        <Author user={plan.user} />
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
