import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { reasonOf } from '../../core/toast/failures';
import { ThemeButton } from './ThemeButton';

type Props = {
  onPress?: () => void;
  /** If the back end has given a reason, it is shown above the button. */
  error?: unknown;
};

/** Shown by screens whose data couldn't be read. */
export const TryAgain = ({ onPress, error }: Props) => (
  <View style={styles.container}>
    {!!reasonOf(error) && <Text style={styles.reason}>{reasonOf(error)}</Text>}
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
