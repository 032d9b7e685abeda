import { Linking, Platform } from 'react-native';
import { settings } from '../settings/settings';
import type { RateApplication } from './rateApplication.types';

const page =
  Platform.OS === 'ios'
    ? `${settings.iosStorePage}?action=write-review`
    : settings.androidStorePage;

export const rateApplication: RateApplication = () => {
  Linking.openURL(page).catch(() => {
    // The device has no application store.
  });
};
