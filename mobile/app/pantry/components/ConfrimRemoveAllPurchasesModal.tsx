import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { useSheet } from '../../core/sheets';

type Props = {
  purchasesCount: number;
  /** "expired", "warning" or "good". */
  category: string;
  onContinue?: () => void;
};

export function ConfrimRemoveAllPurchasesModal({ purchasesCount, category, onContinue }: Props) {
  const { closeSheet } = useSheet();
  const items = purchasesCount === 1 ? 'item' : 'items';
  return (
    <QuestionSheet
      mainButton="Yes, Remove All"
      onMainPress={() => {
        closeSheet();
        onContinue?.();
      }}
      onOtherPress={closeSheet}
      onPressOutside={closeSheet}
      otherButton="Cancel"
      text={`Are you sure you want to remove ${purchasesCount} ${category} ${items}?`}
    />
  );
}

ConfrimRemoveAllPurchasesModal.displayName = 'ConfrimRemoveAllPurchasesModal';
