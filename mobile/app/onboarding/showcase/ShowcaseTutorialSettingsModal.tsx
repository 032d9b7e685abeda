/*
 * Shows a hint in a sheet after a first tour has been skipped. No tour is running by then, so both
 * ways out close the sheet directly instead of dispatching a step's action.
 */
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { useSheet } from '../../core/sheets';
import { SheetPicture } from '../components/SheetPicture';

/** Tells a user who skips a tour where to find it later. */
export function ShowcaseTutorialSettingsModal() {
  const { closeSheet } = useSheet();
  return (
    <QuestionSheet
      mainButton="Continue"
      onMainPress={closeSheet}
      onPressOutside={closeSheet}
      picture={<SheetPicture source={require('../../../assets/icons/onboarding/replay.png')} />}
      text="Tap the settings icon to access the tutorials any time."
      title="Replay Tutorials in Profile"
    />
  );
}
ShowcaseTutorialSettingsModal.displayName = 'ShowcaseTutorialSettingsModal';
