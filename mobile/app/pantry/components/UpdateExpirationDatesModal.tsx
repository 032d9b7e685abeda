import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { closeSheet, useSheet } from '../../core/sheets';
import { pluralize } from '../../core/utils/units';

type Props = { expiredPurchasesCount: number };

/** Reminds the user of expired food before the update-pantry sheet closes. */
export function UpdateExpirationDatesModal({ expiredPurchasesCount }: Props) {
  const { closeSheet: goBack } = useSheet();
  return (
    <QuestionSheet
      mainButton="Go Back To Update"
      onMainPress={goBack}
      onOtherPress={closeSheet}
      onPressOutside={goBack}
      otherButton="Continue Without Updating"
      text={`There are ${pluralize(expiredPurchasesCount, 'product')} in the pantry with the "expired" status. If the status is incorrect tap on the product to change its expiration date or set to frozen.`}
      title="Update Expiration Dates"
    />
  );
}

UpdateExpirationDatesModal.displayName = 'UpdateExpirationDatesModal';
