import { StyleSheet, Text, View } from 'react-native';
import SimpleHeader from '../../components/common/SimpleHeader';
import { ThemeButton } from '../../components/common/ThemeButton';
import { TEXTS } from '../../core/theme/texts';

/** A photo couldn't be read: the user takes another, or leaves. */
export const ReadingFailure = ({ text, onRetry }: { text: string; onRetry: () => void }) => (
  <View style={styles.page}>
    <SimpleHeader iconName="close" />
    <View style={styles.content}>
      <Text style={styles.text}>{text}</Text>
      <ThemeButton onPress={onRetry} text="Retry" wide />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1, gap: 24, justifyContent: 'center', padding: 30 },
  text: { ...TEXTS.name, textAlign: 'center' },
});
