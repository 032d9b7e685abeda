import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { type ColorValue, type HostInstance, StyleSheet } from 'react-native';
import { CONTROL_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';
import { TEXTS } from '../../core/theme/texts';
import { textScale } from '../../platform/screen/textScale';
import {
  type TourTarget,
  type WithShowcaseElementLayout,
  withShowcaseElementLayout,
} from '../tours/withShowcaseElementLayout';
import { type ButtonProps, LabelledButton } from './LabelledButton';

const PRESS_FEEDBACK_ENDS_MS = 1000;

type Props = ButtonProps & {
  /** While this is false, something is missing: the button is grey and can't be pressed. */
  isReady?: boolean;
  /** Fills the button with the green gradient. */
  gradient?: boolean;
  /** Makes the button as wide as the fields and rows in the same column. */
  wide?: boolean;
};

type ThemeButtonProps = Omit<Props, keyof TourTarget> & TourTarget;

/** The main button of a screen. It looks the same when it is only `disabled`. */
export const ThemeButton = withShowcaseElementLayout(function ThemeButton({
  isReady = true,
  disabled,
  gradient,
  wide,
  style,
  textStyle,
  onLayoutShowcase,
  ...button
}: Props & WithShowcaseElementLayout) {
  const element = useRef<HostInstance>(null);
  return (
    <LabelledButton
      {...button}
      disabled={disabled || !isReady}
      onLayout={() => onLayoutShowcase(element.current, PRESS_FEEDBACK_ENDS_MS)}
      ref={element}
      style={[styles.button, wide && styles.wide, !isReady && styles.notReady, style]}
      textStyle={[styles.text, textStyle]}
    >
      {gradient && (
        <LinearGradient
          colors={['#00CDB5', '#1FF2A2']}
          end={{ x: 0.01, y: 1 }}
          start={{ x: 0, y: 0 }}
          style={styles.gradient}
        />
      )}
    </LabelledButton>
  );
});

export const ThemeButtonOutline = ({
  color,
  style,
  textStyle,
  ...button
}: ThemeButtonProps & { color?: ColorValue }) => (
  <ThemeButton
    {...button}
    style={[styles.outline, !!color && { borderColor: color }, style]}
    textStyle={[styles.outlineText, !!color && { color }, textStyle]}
  />
);

/** The caller's `style` and `textStyle` replace the white look. */
export const ThemeButtonOutlineSecondary = (props: ThemeButtonProps) => (
  <ThemeButton style={styles.secondary} textStyle={styles.secondaryText} {...props} />
);

export const ThemeButtonText = ({ style, textStyle, ...button }: ButtonProps) => (
  <LabelledButton
    {...button}
    style={[styles.textButton, style]}
    textStyle={[styles.textButtonText, textStyle]}
  />
);

const styles = ResponsiveStyleSheet.create({
  button: {
    alignItems: 'center',
    alignSelf: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 50,
    flexBasis: 'auto',
    flexDirection: 'row',
    flexGrow: 1,
    flexShrink: 1,
    justifyContent: 'center',
    marginTop: 10,
    // Larger letters may need several lines, but no button grows into empty space.
    maxHeight: textScale > 1 ? ('max-content' as '100%') : 50,
    minHeight: 45,
    paddingHorizontal: textScale > 1 ? 12 : 0,
    paddingVertical: 4,
    width: 300,
  },
  text: { ...TEXTS.onColor, flexShrink: 1, textAlign: 'center' },
  outline: { backgroundColor: 'white', borderColor: THEME_GREEN, borderWidth: 2 },
  outlineText: { color: THEME_GREEN },
  secondaryText: { color: '#344054', fontFamily: 'Lato-Medium', fontSize: 14 },
  wide: { flexGrow: 0, minHeight: 50, paddingHorizontal: 20, width: '100%' },
  notReady: { backgroundColor: CONTROL_GRAY },
  gradient: { ...StyleSheet.absoluteFill, borderRadius: 50 },
  secondary: { backgroundColor: 'white', borderColor: CONTROL_GRAY, borderWidth: 1, minHeight: 50 },
  textButton: { alignItems: 'center', marginTop: 5 },
  textButtonText: { ...TEXTS.link, color: THEME_GREEN, lineHeight: 17, textAlign: 'center' },
});
