import type { ComponentProps } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';

type Props = ComponentProps<typeof TouchableOpacity> & {
  /** Describes the button for screen readers. */
  label: string;
};

export const CircularThemeButton = ({ label, style, ...touchable }: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    style={[styles.button, style]}
    {...touchable}
  />
);

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 28,
    height: 56,
    justifyContent: 'center',
    padding: 15,
    width: 56,
  },
});
