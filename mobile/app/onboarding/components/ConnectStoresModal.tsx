import { useDispatch } from 'react-redux';
import { QuestionSheet } from '../../components/sheets/QuestionSheet';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { useSheet } from '../../core/sheets';
import { SheetPicture } from './SheetPicture';

export function ConnectStoresModal() {
  const dispatch = useDispatch();
  const { closeSheet } = useSheet();
  const connect = () => {
    track('CONNECT_STORE_MODAL', { button_pressed: 'connect my stores' });
    dispatch(startOnboardingStep('STORES_REQUESTED'));
    closeSheet();
  };
  const leave = () => {
    track('CONNECT_STORE_MODAL', { button_pressed: 'not now' });
    closeSheet();
  };
  return (
    <QuestionSheet
      mainButton="Connect my stores"
      onMainPress={connect}
      onOtherPress={leave}
      onPressOutside={leave}
      otherButton="Not now"
      picture={<SheetPicture source={require('../../../assets/icons/onboarding/stores.png')} />}
      text="Automatically import the items you purchase from your loyalty card"
      title="Connect Stores"
    />
  );
}
