import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { GROUND_GRAY } from '../../core/theme/colors';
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
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 20,
  },
  text: { ...TEXTS.label, flex: 1, letterSpacing: 0.3 },
});
