import { memo } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { leaveOutMiddle } from '../../core/utils/text';
import { textScale } from '../../platform/screen/textScale';
import { useAnnounced } from '../hooks/useAnnounced';
import { Emoji, splitEmoji } from '../pictures/Emoji';

/** Above and below the text, of which there can be three lines. */
export const TOAST_PADDING = 7;

const LINES = 3;
const LETTER_WIDTH = 7;
const MARGINS = 46;
const BUTTON = { letter: 10, margins: 27 };

/**
 * Returns how many letters of the message surely fit, though lines end where the next word is too
 * long.
 */
function useRoom(title?: string, buttonText?: string) {
  const { width } = useWindowDimensions();
  const titleWidth = title ? width / 3 : 0;
  const buttonWidth = buttonText
    ? BUTTON.margins + BUTTON.letter * buttonText.length * textScale
    : 0;
  const lineWidth = width - MARGINS - titleWidth - buttonWidth;
  return Math.floor((0.85 * LINES * lineWidth) / (LETTER_WIDTH * textScale));
}

type Props = {
  title?: string;
  subtitle?: string;
  buttonText?: string;
  onPress?: () => void;
  onHide?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A single toast, which renders only once. */
export const ToastComponent = memo(
  function ToastComponent({ title, subtitle, buttonText, onPress, onHide, style }: Props) {
    const pressAction = () => {
      onPress?.();
      onHide?.();
    };
    const [emoji, message] = splitEmoji(subtitle ?? '');
    const room = useRoom(title, buttonText);
    useAnnounced([title, message, buttonText].filter(Boolean).join(', '));
    return (
      <Pressable
        accessible={false}
        // The bar isn't `disabled` when it has a button: that would disable the button, too.
        onPressIn={buttonText ? undefined : onHide}
        style={[styles.bar, style]}
        tabIndex={-1}
      >
        {!!title && (
          <View style={styles.titleColumn}>
            <Text numberOfLines={1} style={styles.title}>
              {title}
            </Text>
          </View>
        )}
        {emoji && (
          <View style={styles.emoji}>
            <Emoji character={emoji} />
          </View>
        )}
        <Text numberOfLines={LINES} style={styles.subtitle}>
          {leaveOutMiddle(message, room)}
        </Text>
        {!!buttonText && (
          <TouchableOpacity
            accessibilityRole="button"
            hitSlop={12}
            onPress={pressAction}
            style={styles.action}
          >
            <Text style={styles.actionText}>{buttonText.toUpperCase()}</Text>
          </TouchableOpacity>
        )}
      </Pressable>
    );
  },
  () => true,
);

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: TEXT_DARK,
    flexDirection: 'row',
    minHeight: 55,
    paddingVertical: TOAST_PADDING,
    width: '100%',
  },
  titleColumn: { marginLeft: 17, maxWidth: '33.33%' },
  title: TEXTS.onColor,
  emoji: { marginLeft: 17 },
  subtitle: {
    ...FILLS_ROW,
    color: 'white',
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 17,
    marginLeft: 12,
    marginRight: 12,
  },
  action: { justifyContent: 'center', marginLeft: 10, marginRight: 17, minHeight: 40 },
  actionText: { color: '#FCCC07', fontFamily: 'Lato-Bold', fontSize: 14 },
});
