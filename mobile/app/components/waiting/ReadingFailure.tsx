import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { ThemeButton } from '../buttons/ThemeButton';
import { SimpleHeader } from '../headers/SimpleHeader';

type Props = {
  text: string;
  onRetry: () => void;
  /** Other ways out, below the button. */
  children?: ReactNode;
};

/** Says that a photo couldn't be read, and offers to take another. */
export const ReadingFailure = ({ text, onRetry, children }: Props) => (
  <View style={styles.page}>
    <SimpleHeader iconName="close" />
    <View style={styles.content}>
      <Text style={styles.text}>{text}</Text>
      <ThemeButton onPress={onRetry} text="Retry" wide />
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1, gap: 24, justifyContent: 'center', padding: 30 },
  text: { ...TEXTS.name, textAlign: 'center' },
});
