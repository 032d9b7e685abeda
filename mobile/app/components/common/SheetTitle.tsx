import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';

type Props = { children: ReactNode; style?: StyleProp<TextStyle> };

/** Names what a sheet is about, over its content. */
export const SheetTitle = ({ children, style }: Props) => (
  <Text accessibilityRole="header" style={[styles.title, style]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  title: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    color: TEXT_DARK,
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    lineHeight: 24,
    paddingHorizontal: 20,
    paddingVertical: 18,
    textAlign: 'center',
  },
});
