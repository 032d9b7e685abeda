import { QuestionSheet } from '../../components/common/QuestionSheet';
import { closeSheet } from '../../core/sheets';

type Props = {
  purchasesCount: number;
  /** "expired", "warning" or "good". */
  category: string;
  close?: () => void;
  onContinue?: () => void;
};

export function ConfrimRemoveAllPurchasesModal({
  purchasesCount,
  category,
  close,
  onContinue,
}: Props) {
  const closeDialog = close ?? (() => closeSheet());
  const items = purchasesCount === 1 ? 'item' : 'items';
  return (
    <QuestionSheet
      mainButton="Yes, Remove All"
      onMainPress={() => {
        closeDialog();
        onContinue?.();
      }}
      onOtherPress={closeDialog}
      onPressOutside={closeDialog}
      otherButton="Cancel"
      text={`Are you sure you want to remove ${purchasesCount} ${category} ${items}?`}
    />
  );
}

ConfrimRemoveAllPurchasesModal.displayName = 'ConfrimRemoveAllPurchasesModal';
