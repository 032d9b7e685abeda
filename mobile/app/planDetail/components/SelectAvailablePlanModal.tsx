import { BottomPanel } from '../../components/common/BottomPanel';
import { ChoiceRow } from '../../components/common/ChoiceRow';
import { SheetTitle } from '../../components/common/SheetTitle';
import { WhenKnown } from '../../components/common/WhenKnown';
import { useSheet } from '../../core/sheets';
import type { AvailablePlan } from '../../plans/catalog/plansCatalog';
import { useAvailablePlans } from '../../plans/catalog/usePlans';

export const planLabel = ({ currentState, name }: Pick<AvailablePlan, 'currentState' | 'name'>) => {
  if (currentState === 'FOLLOWING') return 'CURRENT PLAN';
  return currentState === 'NEXT' ? 'NEXT PLAN' : (name ?? '');
};

type Props = { onSelect: (plan: AvailablePlan) => void };

/** The plans that the user can add something to. */
export function SelectAvailablePlanModal({ onSelect }: Props) {
  const { closeSheet } = useSheet();
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <SheetTitle>Select A Plan</SheetTitle>
      <WhenKnown query={useAvailablePlans()}>
        {({ availablePlans }) =>
          availablePlans.edges.map(({ node }) => (
            <ChoiceRow
              key={node.id}
              onPress={() => {
                onSelect(node);
                closeSheet();
              }}
              text={planLabel(node)}
            />
          ))
        }
      </WhenKnown>
    </BottomPanel>
  );
}
