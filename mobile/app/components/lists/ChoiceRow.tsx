import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  text: string;
  onPress: () => void;
  /** Shown before the text. */
  icon?: ReactNode;
  /** Shown at the right end. */
  children?: ReactNode;
};

/** A choice in a list that fills the screen. */
export const ChoiceRow = ({ text, onPress, icon, children }: Props) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.row}>
    {icon}
    <Text style={styles.text}>{text}</Text>
    {children}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 14, minHeight: 55, paddingHorizontal: 20, paddingVertical: 12 },
  text: { ...TEXTS.name, flex: 1 },
});
