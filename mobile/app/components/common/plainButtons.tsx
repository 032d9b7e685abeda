import { type ColorValue, StyleSheet } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import { type ButtonProps, PlainButton } from './PlainButton';
import { ThemeButtonText } from './ThemeButton';

// The buttons of reading pages: fixed sizes, and no targets of the guided tours.

export const ThemeButton = ({ style, textStyle, ...button }: ButtonProps) => (
  <PlainButton {...button} style={[styles.button, style]} textStyle={[styles.text, textStyle]} />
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
  button: {
    alignItems: 'center',
    alignSelf: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 50,
    flexDirection: 'row',
    height: 45,
    justifyContent: 'center',
    marginTop: 10,
    maxHeight: 50,
    width: 300,
  },
  text: { color: 'white', fontFamily: 'Lato-Bold', fontSize: 15, textAlign: 'center' },
  outline: { backgroundColor: 'white', borderColor: THEME_GREEN, borderWidth: 2 },
  outlineText: { color: THEME_GREEN },
  secondary: { backgroundColor: 'white', borderColor: '#333', borderWidth: 1.5, padding: 10 },
  secondaryText: { color: '#344054', fontFamily: 'Lato-Medium', fontSize: 14 },
});
