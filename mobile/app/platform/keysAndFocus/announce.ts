import { AccessibilityInfo, Platform } from 'react-native';
import type { Announce } from './announce.types';

export const announce: Announce = message => {
  if (Platform.OS !== 'ios') return;
  // The pressed button is named first.
  AccessibilityInfo.announceForAccessibilityWithOptions(message, { queue: true });
};
