import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { ThemeButton } from '../buttons/ThemeButton';

type Props = {
  /** A promise that rejects is ignored, because the screen shows that it has failed again. */
  onPress?: () => unknown;
  /** Why the data couldn't be read, if that is known. */
  reason?: string;
  /** Shown below the button, such as a way out. */
  children?: ReactNode;
};

/** Shown by screens whose data couldn't be read. */
export const TryAgain = ({ onPress, reason = 'This couldn’t be loaded', children }: Props) => (
  <View style={styles.container}>
    <Text style={styles.reason}>{reason}</Text>
    <View style={styles.button}>
      <ThemeButton onPress={() => Promise.resolve(onPress?.()).catch(() => {})} text="Try again" />
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  container: { alignItems: 'center', flex: 1, justifyContent: 'center', marginTop: 20 },
  button: { minHeight: 70 },
  reason: { ...TEXTS.note, marginBottom: 16, paddingHorizontal: 20, textAlign: 'center' },
});
