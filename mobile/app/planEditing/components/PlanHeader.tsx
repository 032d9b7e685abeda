import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useToday } from '../../components/hooks/useToday';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import type { PlanNode } from '../../plans/catalog/planFields';
import { type DatedPlan, getPlanStart } from '../../plans/planDates';
import { PlanSyncSwitch } from './PlanSyncSwitch';

type NamedPlan = Pick<PlanNode, 'id' | 'name'>;

type Props = {
  /** For the plan that another one was copied from, only the name is known. */
  plan: PlanNode | NamedPlan;
  onEdit: () => void;
  onStartNextPlan?: () => void;
  style?: StyleProp<ViewStyle>;
};

const isWhole = (plan: PlanNode | NamedPlan): plan is PlanNode => 'planitemSet' in plan;

/**
 * Returns the number of the plan's current day, or undefined before the first one, which is 1. A
 * plan can be started earlier than that.
 */
export function getCurrentDay(plan: DatedPlan, today: string) {
  const start = getPlanStart(plan)?.startOf('day');
  const days = start ? dayjs.utc(today).diff(start, 'day') : -1;
  return days < 0 ? undefined : days + 1;
}

/**
 * Returns a text such as "MARCH 28 - APRIL 4". The second date is the day after the plan, on which
 * the next one can start.
 */
export function formatDateRange(plan: DatedPlan & Pick<PlanNode, 'numberOfDays'>) {
  const start = getPlanStart(plan);
  if (!start) return '';
  const end = start.add(plan.numberOfDays, 'day');
  const isSameMonth = end.month() === start.month();
  return `${start.format('MMMM D')} - ${end.format(isSameMonth ? 'D' : 'MMMM D')}`.toUpperCase();
}

function Progress({ plan, onStartNextPlan }: { plan: PlanNode; onStartNextPlan?: () => void }) {
  const isNext = plan.currentState === 'NEXT';
  const { numberOfDays } = plan;
  const day = getCurrentDay(plan, useToday());
  if (!isNext && !getPlanStart(plan)) return null;
  const canStart = isNext ? plan.planitemSet.edges.length > 0 : !!day && day >= numberOfDays;
  return (
    <>
      <View style={styles.line}>
        <Text style={styles.days}>
          {isNext || !day ? formatDateRange(plan) : `DAY ${day}/${numberOfDays}`}
        </Text>
        <PlanSyncSwitch plan={plan} />
      </View>
      {canStart && (
        <ThemeButton
          onPress={onStartNextPlan}
          style={styles.start}
          text={isNext ? 'START NOW' : 'START NEXT PLAN'}
        />
      )}
    </>
  );
}

/** Shows a plan's name, its progress, and whether its food is on the shopping list. */
export function PlanHeader({ plan, onEdit, onStartNextPlan, style }: Props) {
  const nameless = isWhole(plan) && plan.currentState === 'NEXT' ? 'Next Plan' : 'My Plan';
  return (
    <Pressable accessible={false} onPress={onEdit} style={[styles.block, style]}>
      <Text accessibilityRole="header" style={styles.title}>
        {plan.name || nameless}
      </Text>
      {isWhole(plan) && <Progress onStartNextPlan={onStartNextPlan} plan={plan} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  block: { backgroundColor: 'white', gap: 8, paddingHorizontal: 20, paddingVertical: 16 },
  title: TEXTS.page,
  line: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  days: TEXTS.group,
  start: { alignSelf: 'flex-start', flexGrow: 0, minHeight: 40, width: 180 },
});
