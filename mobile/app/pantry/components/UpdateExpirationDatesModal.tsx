import { useDispatch } from 'react-redux';
import { QuestionSheet } from '../../components/common/QuestionSheet';
import { closeModal } from '../../core/actions/modalActions';
import { pluralize } from '../../core/utils/units';

type Props = { expiredPurchasesCount: number; close?: () => void };

/** Reminds the user of expired food before the update-pantry sheet closes. */
export function UpdateExpirationDatesModal({ expiredPurchasesCount, close }: Props) {
  const dispatch = useDispatch();
  const closeEverything = () => dispatch(closeModal());
  const goBack = close ?? closeEverything;
  return (
    <QuestionSheet
      mainButton="Go Back To Update"
      onMainPress={goBack}
      onOtherPress={closeEverything}
      onPressOutside={goBack}
      otherButton="Continue Without Updating"
      text={`There are ${pluralize(expiredPurchasesCount, 'product')} in the pantry with the "expired" status. If the status is incorrect tap on the product to change its expiration date or set to frozen.`}
      title="Update Expiration Dates"
    />
  );
}

UpdateExpirationDatesModal.displayName = 'UpdateExpirationDatesModal';
