import { OptionsModal } from '../../components/sheets/OptionsModal';
import { useSheet } from '../../core/sheets';

type Props = { onCopy: () => void; onDelete: () => Promise<unknown> };

export function PastPlanOptionsModal({ onCopy, onDelete }: Props) {
  const { closeSheet } = useSheet();
  const remove = async () => {
    await onDelete();
    closeSheet();
  };
  return (
    <OptionsModal
      name="PastPlanOptionsModal"
      options={[
        { title: 'Copy All Items To Another Plan', func: onCopy },
        { title: 'Delete Plan', func: remove, warn: true },
      ]}
    />
  );
}
PastPlanOptionsModal.displayName = 'PastPlanOptionsModal';
