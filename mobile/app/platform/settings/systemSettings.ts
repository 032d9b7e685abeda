import { Linking } from 'react-native';
import type { OpenApplicationSettings } from './systemSettings.types';

export const openApplicationSettings: OpenApplicationSettings = async () => {
  await Linking.openSettings();
  return true;
};
