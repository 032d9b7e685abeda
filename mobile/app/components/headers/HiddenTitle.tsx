import { StyleSheet, Text } from 'react-native';

/** The name of a screen without a visible title, which screen readers announce. */
export const HiddenTitle = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" style={styles.title}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  title: { height: 1, left: 0, overflow: 'hidden', position: 'absolute', top: 0, width: 1 },
});
