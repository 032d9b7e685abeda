import { Linking } from 'react-native';
import type { SystemSettings } from './systemSettings.types';

export const hasApplicationSettings: SystemSettings['hasApplicationSettings'] = true;

export const openApplicationSettings: SystemSettings['openApplicationSettings'] = () =>
  Linking.openSettings();
