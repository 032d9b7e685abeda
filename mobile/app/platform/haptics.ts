import {
  AndroidHaptics,
  ImpactFeedbackStyle,
  impactAsync,
  performAndroidHapticsAsync,
} from 'expo-haptics';
import { Platform } from 'react-native';

/** One light tick, where the device has one and its settings allow it. */
export function triggerHapticFeedback() {
  // Android's own effects follow the system's setting; the general ones vibrate regardless.
  const impact =
    Platform.OS === 'android'
      ? performAndroidHapticsAsync(AndroidHaptics.Virtual_Key)
      : impactAsync(ImpactFeedbackStyle.Light);
  impact.catch(() => {
    // A device without haptics stays silent.
  });
}
