import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { useSheet } from '../../core/sheets';

type Props = {
  title?: string;
  description?: string;
  confirmText?: string;
  cancelText?: string;
  onContinue?: () => void;
};

/** A question in the options sheet. */
export function SimpleConfirmModal({
  title,
  description,
  confirmText = 'Confirm',
  cancelText = 'Cancel',
  onContinue,
}: Props) {
  const { closeSheet } = useSheet();
  return (
    <QuestionSheet
      mainButton={confirmText}
      onMainPress={onContinue}
      onOtherPress={closeSheet}
      onPressOutside={closeSheet}
      otherButton={cancelText}
      text={description}
      title={title}
    />
  );
}

SimpleConfirmModal.displayName = 'SimpleConfirmModal';
