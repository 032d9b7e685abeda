/*
 * Offers reminders as one step of a tour and asks for permission to send notifications. With
 * permission, the step completes and the reminders are accepted; without it, the sheet stays open
 * until permission arrives or the user skips or goes back. The tour listens for the dispatched
 * actions and closes the sheet.
 */
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useNotificationPermission } from '../../accounts/useNotificationPermission';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { completeShowcaseStep, undoShowcaseStep } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import { notifications } from '../../platform/services/notifications';
import { acceptExpirationReminders } from '../acceptExpirationReminders';
import { SheetPicture } from '../components/SheetPicture';
import { CornerButton } from './ShowcaseModal';

const STEP = 'REDUCE_FOOD_WASTE';

/** A step of the pantry's tour that offers reminders of expiring food. */
export function ReduceFoodWasteModal() {
  const dispatch = useDispatch();
  const { notificationsEnabled, onRequestNotifications } = useNotificationPermission();
  const [isInSettings, setInSettings] = useState(false);

  const goOn = () => dispatch(completeShowcaseStep(STEP));
  const enable = useLatestCallback(async () => {
    // A refusal doesn't complete the step. It only sets the flag that lets the effect below try
    // again.
    if (!(await onRequestNotifications())) return setInSettings(true);
    goOn();
    // Runs after the step is completed and isn't awaited, so a slow or failing request can't hold
    // up the tour.
    acceptExpirationReminders().catch(logError);
  });
  // Continues when the user returns from the system's settings with notifications allowed.
  useEffect(() => {
    // Without the flag, a user who had allowed notifications earlier would be taken past this step
    // before pressing anything.
    if (isInSettings && notificationsEnabled) enable();
  }, [isInSettings, notificationsEnabled, enable]);

  return (
    <>
      <QuestionSheet
        mainButton="Enable Expiration Reminders"
        onMainPress={enable}
        onOtherPress={goOn}
        onPressOutside={goOn}
        otherButton="Skip for now"
        picture={<SheetPicture source={require('../../../assets/icons/onboarding/reminder.png')} />}
        text={`Enable expiration reminders to get a notification${notifications.arriveHere ? '' : ' on your phone'} when a product in your pantry is getting close to expiring`}
        title="Want to reduce your food waste?"
      />
      <CornerButton onPress={() => dispatch(undoShowcaseStep(STEP))} side="left" text="BACK" />
    </>
  );
}
ReduceFoodWasteModal.displayName = 'ReduceFoodWasteModal';
