import { StyleSheet, Text, View } from 'react-native';
import { OFFLINE } from '../../core/graphql/repeatWhenOffline';
import { TEXTS } from '../../core/theme/texts';
import { reasonOf } from '../../core/toast/failures';
import { ThemeButton } from './ThemeButton';

type Props = {
  onPress?: () => void;
  /** Its reason is shown above the button if it is known. */
  error?: unknown;
};

const isOffline = (error: unknown) => error instanceof Error && error.message === OFFLINE;

/** Shown by screens whose data couldn't be read. */
export const TryAgain = ({ onPress, error }: Props) => (
  <View style={styles.container}>
    <Text style={styles.reason}>{isOffline(error) ? 'No connection' : reasonOf(error)}</Text>
    <View style={styles.button}>
      <ThemeButton onPress={onPress} text="Try again" />
    </View>
  </View>
);

const styles = StyleSheet.create({
  container: { alignItems: 'center', flex: 1, justifyContent: 'center', marginTop: 20 },
  button: { height: 70 },
  reason: { ...TEXTS.note, marginBottom: 16, paddingHorizontal: 20, textAlign: 'center' },
});
