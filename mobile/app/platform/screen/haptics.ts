import {
  AndroidHaptics,
  ImpactFeedbackStyle,
  impactAsync,
  performAndroidHapticsAsync,
} from 'expo-haptics';
import { Platform } from 'react-native';

/** Vibrates briefly, if the device can and its settings allow it. */
export function triggerHapticFeedback() {
  // On Android, only these effects respect the system's setting.
  const impact =
    Platform.OS === 'android'
      ? performAndroidHapticsAsync(AndroidHaptics.Virtual_Key)
      : impactAsync(ImpactFeedbackStyle.Light);
  impact.catch(() => {
    // The device can't vibrate.
  });
}
