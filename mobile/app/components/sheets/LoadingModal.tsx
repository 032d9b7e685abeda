import { StyleSheet, Text, View } from 'react-native';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { PressableIfUseful } from '../buttons/PressableIfUseful';
import { useAnnounced } from '../hooks/useAnnounced';
import { Loading } from '../waiting/Loading';
import { withDisableAndroidBack } from './withDisableAndroidBack';

type Props = {
  text?: string;
  /** Called after a tap anywhere on the screen. */
  onPress?: () => void;
};

/** Covers the screen while something loads. */
export function LoadingOverlay({ text, onPress }: Props) {
  const shown = text || 'LOADING...';
  useAnnounced(shown);
  return (
    <View accessibilityLiveRegion="polite" style={styles.overlay}>
      <PressableIfUseful onPress={onPress} style={styles.content}>
        <Loading style={styles.animation} />
        <Text style={styles.text}>{shown}</Text>
      </PressableIfUseful>
    </View>
  );
}

/** Covers the screen during work that must not be interrupted. */
export const LoadingModal = Object.assign(withDisableAndroidBack(LoadingOverlay), {
  displayName: 'LoadingModal',
});

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    backgroundColor: VEIL,
    // The second click of a double click would select the text.
    userSelect: 'none',
  },
  content: { flex: 1, justifyContent: 'center' },
  animation: { flex: 0 },
  text: { ...TEXTS.mark, lineHeight: 14, textAlign: 'center' },
});
