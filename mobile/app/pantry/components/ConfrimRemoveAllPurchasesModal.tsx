import { useDispatch } from 'react-redux';
import { QuestionSheet } from '../../components/common/QuestionSheet';
import { closeModal } from '../../core/actions/modalActions';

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
  const dispatch = useDispatch();
  const closeDialog = close ?? (() => dispatch(closeModal()));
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
