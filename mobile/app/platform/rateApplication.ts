import { Linking, Platform } from 'react-native';
import type { RateApplication } from './rateApplication.types';
import { settings } from './settings';

const page =
  Platform.OS === 'ios'
    ? `${settings.iosStorePage}?action=write-review`
    : settings.androidStorePage;

export const rateApplication: RateApplication = () => {
  Linking.openURL(page).catch(() => {
    // The device has no application store.
  });
};
