import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

/** A heading in the ingredients or directions. `children` are shown at its right end. */
export const ListHeading = ({ text, children }: { text: string; children?: ReactNode }) => (
  <View style={styles.row}>
    <Text accessibilityRole="header" style={styles.text}>
      {text}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    backgroundColor: '#F9FAFB',
    flexDirection: 'row',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 20,
  },
  text: { ...TEXTS.label, flex: 1, letterSpacing: 0.3 },
});
