import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';

/** One line of a sheet: what it is about, and at the right what changes it. */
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
  name: { color: TEXT_DARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
});
