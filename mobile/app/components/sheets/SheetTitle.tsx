import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = { children: ReactNode; style?: StyleProp<TextStyle> };

/** The title above the content of a sheet. */
export const SheetTitle = ({ children, style }: Props) => (
  <Text accessibilityRole="header" style={[styles.title, style]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  title: {
    ...TEXTS.title,
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    lineHeight: 24,
    paddingHorizontal: 20,
    paddingVertical: 18,
    textAlign: 'center',
  },
});
