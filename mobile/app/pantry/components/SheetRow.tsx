import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

/** A row in a sheet: the name at the left, and the controls at the right. */
export const SheetRow = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Text style={styles.name}>{name}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    flexDirection: 'row',
    gap: 20,
    justifyContent: 'space-between',
    minHeight: 56,
    paddingHorizontal: 20,
  },
  name: { ...TEXTS.name, flexShrink: 1 },
});
