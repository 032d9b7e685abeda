import { StyleSheet, Text } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { useAnnounced } from '../hooks/useAnnounced';

/** Tells on a waiting page what the back end is doing. */
export function CurrentStep({ step }: { step: string }) {
  useAnnounced(step);
  return (
    <Text accessibilityLiveRegion="polite" style={styles.step}>
      {step}…
    </Text>
  );
}

const styles = StyleSheet.create({
  step: { ...TEXTS.note, padding: 20, textAlign: 'center' },
});
