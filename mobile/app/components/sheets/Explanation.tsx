import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

type Props = { children: ReactNode; style?: StyleProp<TextStyle> };

/** Centred text with which a page or a sheet explains itself. */
export const Explanation = ({ children, style }: Props) => (
  <Text style={[styles.text, style]}>{children}</Text>
);

const styles = StyleSheet.create({
  text: { ...TEXTS.note, lineHeight: 22, maxWidth: 400, textAlign: 'center' },
});
