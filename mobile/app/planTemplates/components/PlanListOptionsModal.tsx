import { OptionsModal } from '../../components/sheets/OptionsModal';
import { useSheet } from '../../core/sheets';
import { startCustomPlan } from '../startCustomPlan';

export function PlanListOptionsModal({ onFilter }: { onFilter: () => void }) {
  const { closeSheet } = useSheet();
  const thenClose = (act: () => void) => () => {
    closeSheet();
    act();
  };
  return (
    <OptionsModal
      name="PlanListOptionsModal"
      options={[
        { title: 'Change Plan Filters', func: thenClose(onFilter) },
        { title: 'Start Custom Plan', func: thenClose(startCustomPlan) },
      ]}
    />
  );
}
PlanListOptionsModal.displayName = 'PlanListOptionsModal';
