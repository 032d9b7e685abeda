import { StyleSheet } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { LiveText } from './LiveText';

/** Tells on a waiting page what the back end is doing. */
export const CurrentStep = ({ step }: { step: string }) => (
  <LiveText style={styles.step}>{`${step}…`}</LiveText>
);

const styles = StyleSheet.create({
  step: { ...TEXTS.note, padding: 20, textAlign: 'center' },
});
