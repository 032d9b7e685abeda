import { StyleSheet, View } from 'react-native';
import { ThemeButton } from './ThemeButton';

/** Shown by screens whose data couldn't be read. */
export const TryAgain = ({ onPress }: { onPress?: () => void }) => (
  <View style={styles.container}>
    <View style={styles.button}>
      <ThemeButton onPress={onPress} text="Try again" />
    </View>
  </View>
);

const styles = StyleSheet.create({
  container: { alignItems: 'center', flex: 1, justifyContent: 'center', marginTop: 20 },
  button: { height: 70 },
});
