import { StyleSheet, Text } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

/** Tells on a waiting page what the back end is doing. */
export const CurrentStep = ({ step }: { step: string }) => (
  <Text accessibilityLiveRegion="polite" style={styles.step}>
    {step}…
  </Text>
);

const styles = StyleSheet.create({
  step: { ...TEXTS.note, padding: 20, textAlign: 'center' },
});
