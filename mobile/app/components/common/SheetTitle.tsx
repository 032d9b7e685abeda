import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

type Props = { children: ReactNode; style?: StyleProp<TextStyle> };

/** Names what a sheet is about, over its content. */
export const SheetTitle = ({ children, style }: Props) => (
  <Text accessibilityRole="header" style={[styles.title, style]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  title: {
    borderBottomColor: '#EEE',
    borderBottomWidth: 1,
    color: '#333',
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    lineHeight: 24,
    paddingHorizontal: 20,
    paddingVertical: 18,
    textAlign: 'center',
  },
});
