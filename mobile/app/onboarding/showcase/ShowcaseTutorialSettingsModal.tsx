import { QuestionSheet } from '../../components/common/QuestionSheet';
import { useSheet } from '../../core/sheets';
import { SheetPicture } from '../components/SheetPicture';

/** Tells who skips a tour where it can be seen later. */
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
