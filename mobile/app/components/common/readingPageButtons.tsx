import { type ColorValue, StyleSheet } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { BUTTON_LOOK, type ButtonProps, LabelledButton } from './LabelledButton';
import { ThemeButtonText } from './ThemeButton';

// Buttons of a fixed size, for pages that are read. Guided tours can't point at them.

export const ThemeButton = ({ style, textStyle, ...button }: ButtonProps) => (
  <LabelledButton {...button} style={[styles.button, style]} textStyle={[styles.text, textStyle]} />
);

export const ThemeButtonOutline = ({
  color,
  style,
  textStyle,
  ...button
}: ButtonProps & { color?: ColorValue }) => (
  <ThemeButton
    {...button}
    style={[styles.outline, !!color && { borderColor: color }, style]}
    textStyle={[styles.outlineText, !!color && { color }, textStyle]}
  />
);

export const ThemeButtonOutlineSecondary = ({ style, ...button }: ButtonProps) => (
  <ThemeButton {...button} style={[styles.secondary, style]} textStyle={styles.secondaryText} />
);

export { ThemeButtonText };

const styles = StyleSheet.create({
  ...BUTTON_LOOK,
  secondary: { backgroundColor: 'white', borderColor: TEXT_DARK, borderWidth: 1.5, padding: 10 },
});
