import { BackHandler } from 'react-native';
import type { OnBackButton } from './backButton.types';

export const onBackButton: OnBackButton = listener => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
};
