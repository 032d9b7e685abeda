import { StyleSheet, Text, View } from 'react-native';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { Loading } from './Loading';
import { withDisableAndroidBack } from './withDisableAndroidBack';

function BlockingLoading({ text }: { text?: string }) {
  return (
    <View accessibilityLiveRegion="polite" style={styles.overlay}>
      <Loading style={styles.animation} />
      <Text style={styles.text}>{text || 'LOADING...'}</Text>
    </View>
  );
}

/** Covers the screen during work that must not be interrupted. */
export const LoadingModal = Object.assign(withDisableAndroidBack(BlockingLoading), {
  displayName: 'LoadingModal',
});

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    backgroundColor: VEIL,
    justifyContent: 'center',
    // The second click of a double click would select the text.
    userSelect: 'none',
  },
  animation: { flex: 0 },
  text: { ...TEXTS.mark, lineHeight: 14, textAlign: 'center' },
});
