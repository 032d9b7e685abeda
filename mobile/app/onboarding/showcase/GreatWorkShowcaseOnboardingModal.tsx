/*
 * Congratulates the user in a sheet with confetti above it and a short series of vibrations. The
 * buttons only dispatch the step's actions: the running tour waits for them and closes the sheet
 * itself.
 */
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { completeShowcaseStep, undoShowcaseStep } from '../../core/actions/onboardingActions';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { SheetPicture } from '../components/SheetPicture';
import { Confetti } from './Confetti';
import { CornerButton } from './ShowcaseModal';

/**
 * Must equal the step's `id` in the tour, or the tour would never receive the answer.
 */
const STEP = 'FINISH_SHOWCASE_PANTRY_ONBOARDING';
/**
 * With 300 ms between them, the last vibration comes after 3 seconds, while the confetti still
 * falls.
 */
const TICKS = 10;
const TICK_MS = 300;

/** Shown at the end of a new user's first tour. */
export function GreatWorkShowcaseOnboardingModal() {
  const dispatch = useDispatch();
  useEffect(() => {
    let ticks = 0;
    const timer = setInterval(() => {
      triggerHapticFeedback();
      if (++ticks === TICKS) clearInterval(timer);
    }, TICK_MS);
    // Stops the vibrations when the user leaves before the tenth.
    return () => clearInterval(timer);
  }, []);

  const goOn = () => dispatch(completeShowcaseStep(STEP));
  return (
    <>
      <QuestionSheet
        mainButton="Continue"
        onMainPress={goOn}
        onPressOutside={goOn}
        picture={<SheetPicture source={require('../../../assets/icons/onboarding/party.png')} />}
        text="As you can see, there’s a lot you can do with Larderix. Keep going to finish setting up your Pantry and find some delicious recipes."
        title="Great Work!"
      />
      <Confetti />
      <CornerButton onPress={() => dispatch(undoShowcaseStep(STEP))} side="left" text="BACK" />
    </>
  );
}
GreatWorkShowcaseOnboardingModal.displayName = 'GreatWorkShowcaseOnboardingModal';
