import { StyleSheet, View } from 'react-native';
import { Explanation } from '../sheets/Explanation';

/** Shown instead of what was deleted, or belongs to somebody else now. Trying again won't help. */
export const Gone = ({ reason }: { reason: string }) => (
  <View style={styles.container}>
    <Explanation>{reason}</Explanation>
  </View>
);

const styles = StyleSheet.create({
  container: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: 30 },
});
