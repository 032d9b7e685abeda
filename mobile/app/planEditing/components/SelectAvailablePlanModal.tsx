import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { ChoiceRow } from '../../components/lists/ChoiceRow';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { useSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import type { AvailablePlan } from '../../plans/catalog/plansCatalog';
import { useAvailablePlans } from '../../plans/catalog/usePlans';
import { PLAN_NAMES } from '../../plans/planValues';

const nameOf = ({ currentState, name }: AvailablePlan) =>
  PLAN_NAMES[currentState ?? ''] ?? name ?? '';

type Props = {
  title?: string;
  subtitle?: string;
  /** The id of a plan that is left out. */
  exceptId?: string;
  /** Called with the chosen plan. The sheet closes when the returned promise resolves. */
  onSelect: (plan: AvailablePlan) => unknown;
};

/**
 * Lists the plans that the user can add something to: the next one, the current one, and their own
 * templates.
 */
export function SelectAvailablePlanModal({
  title = 'Select A Plan',
  subtitle = 'Select the plan you want to add the item to',
  exceptId,
  onSelect,
}: Props) {
  const { closeSheet } = useSheet();
  const [isWorking, setWorking] = useState(false);
  const select = useOneAtATime(async (plan: AvailablePlan) => {
    setWorking(true);
    await onSelect(plan);
    closeSheet();
  });
  const waiting = (
    <View style={styles.waiting}>
      <Loading />
    </View>
  );
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <SheetTitle>{title}</SheetTitle>
      <Explanation style={styles.subtitle}>{subtitle}</Explanation>
      <WhenKnown query={useAvailablePlans()} waiting={waiting}>
        {({ availablePlans }) => {
          if (isWorking) return waiting;
          const plans = availablePlans.edges.map(({ node }) => node);
          const next = plans.filter(({ currentState }) => currentState === 'NEXT');
          const others = plans.filter(plan => !next.includes(plan));
          return [...next, ...others]
            .filter(plan => plan.id !== exceptId && nameOf(plan))
            .map(plan => (
              <ChoiceRow
                icon={<FontAwesome color={THEME_GREEN} name="plus-circle" size={22} />}
                key={plan.id}
                onPress={() => select(plan)}
                text={nameOf(plan)}
              />
            ));
        }}
      </WhenKnown>
    </BottomPanel>
  );
}
SelectAvailablePlanModal.displayName = 'SelectAvailablePlanModal';

const styles = StyleSheet.create({
  subtitle: { alignSelf: 'center', paddingHorizontal: 20, paddingVertical: 12 },
  waiting: { height: 100 },
});
