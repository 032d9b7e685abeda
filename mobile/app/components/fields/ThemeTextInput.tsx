import type { ReactNode, Ref } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { FAINT_GRAY, GROUND_GRAY, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { textScale } from '../../platform/screen/textScale';
import { IconButton } from '../buttons/IconButton';
import { LiveText } from '../waiting/LiveText';
import { returnKeyFor, type TextField, useTextField } from './useTextField';

/** The functions of the field's `ref`. */
export type ThemeTextInput = TextField;

type Props = Omit<TextInputProps, 'onPress' | 'style'> & {
  ref?: Ref<ThemeTextInput>;
  /** The label above the field. */
  name?: string;
  /** The greatest number of characters. It also shows the counter unless `hideLimit` is set. */
  limit?: number;
  hideLimit?: boolean;
  clearButton?: boolean;
  onClearInput?: () => void;
  /** True if the text is invalid. That is shown by a badge, or as the two props below say. */
  error?: boolean;
  errorUnderline?: boolean;
  errorHighlight?: boolean;
  errorMessage?: string | false;
  noUnderline?: boolean;
  /** Shows the value as text; a tap opens another way to enter it. */
  button?: boolean;
  onPress?: () => void;
  /** The button can't be pressed. */
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<TextStyle>;
};

const ErrorBadge = () => (
  <View accessibilityLabel="Invalid" style={styles.errorBadge}>
    <Text style={styles.errorBadgeText}>x</Text>
  </View>
);

const ClearButton = ({ name = '', onPress }: { name?: string; onPress?: () => void }) => (
  <IconButton
    color="white"
    hitSlop={12}
    label={`Clear ${name}`.trim()}
    name="remove"
    onPress={onPress}
    size={12}
    style={styles.clearButton}
    // The Tab key skips this button and goes to the next field.
    focusable={false}
  />
);

type ValueProps = Pick<Props, 'value' | 'placeholder' | 'style'>;

/** The text of a field that is a button. */
const ButtonValue = ({ value, placeholder, style }: ValueProps) => (
  <Text
    style={[value ? styles.value : styles.buttonPlaceholder, styles.fill, styles.buttonText, style]}
  >
    {value || placeholder}
  </Text>
);

/** The counter and the error message below a field. */
const Remarks = ({ value = '', limit, hideLimit, errorMessage }: Partial<Props>) => (
  <>
    {!!limit && !hideLimit && (
      <Text style={styles.counter}>
        {value.length}/{limit}
      </Text>
    )}
    {!!errorMessage && <LiveText style={styles.errorMessage}>{errorMessage}</LiveText>}
  </>
);

type FrameProps = Pick<Props, 'button' | 'onPress' | 'disabled'> & {
  focusInput: () => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Makes the label and the space around the field react to taps, too. */
function Frame({ button, onPress, disabled, focusInput, ...frame }: FrameProps) {
  if (button) {
    return (
      <TouchableOpacity
        accessibilityRole="button"
        activeOpacity={0.6}
        disabled={disabled}
        onPress={onPress}
        {...frame}
      />
    );
  }
  // Keyboards and screen readers focus the field, not the area around it.
  return <Pressable accessible={false} onPress={focusInput} tabIndex={-1} {...frame} />;
}

export function ThemeTextInput({
  ref,
  name,
  value = '',
  placeholder,
  limit,
  hideLimit,
  maxLength,
  clearButton,
  onClearInput,
  error,
  errorUnderline,
  errorHighlight,
  errorMessage,
  noUnderline,
  button,
  onPress,
  disabled,
  secureTextEntry,
  onChangeText,
  containerStyle,
  style,
  ...input
}: Props) {
  const field = useTextField({
    ref,
    secureTextEntry,
    onChangeText,
    toggleStyle: styles.secretToggle,
  });
  const greatestLength = limit ?? maxLength;
  // Android would cut a longer text, such as an imported one, before the user has seen it.
  const isTooLong = greatestLength !== undefined && value.length > greatestLength;
  const marksUnderline = error && errorUnderline;
  const marksText = error && errorHighlight;
  return (
    <Frame
      button={button}
      disabled={disabled}
      focusInput={field.focusInput}
      onPress={onPress}
      style={containerStyle}
    >
      {!!name && (
        <Text
          style={[styles.name, disabled && styles.disabledName, marksUnderline && styles.errorText]}
        >
          {name}
        </Text>
      )}
      <View
        style={[
          styles.field,
          marksUnderline && styles.errorUnderline,
          noUnderline && styles.noUnderline,
        ]}
      >
        <View style={[styles.row, button && (style as StyleProp<ViewStyle>)]}>
          {button ? (
            <ButtonValue placeholder={placeholder} style={style} value={value} />
          ) : (
            <TextInput
              accessibilityLabel={name}
              aria-invalid={error}
              maxLength={isTooLong ? undefined : greatestLength}
              placeholder={placeholder}
              placeholderTextColor={FAINT_GRAY}
              returnKeyType={returnKeyFor(input)}
              underlineColorAndroid="transparent"
              value={value}
              {...input}
              {...field.inputProps}
              style={[
                styles.value,
                styles.input,
                styles.fill,
                style,
                marksText && styles.errorText,
              ]}
            />
          )}
          {!button && error && !marksUnderline && !marksText && <ErrorBadge />}
          {clearButton && !!value && <ClearButton name={name} onPress={onClearInput} />}
          {!button && field.toggle}
        </View>
      </View>
      <Remarks errorMessage={errorMessage} hideLimit={hideLimit} limit={limit} value={value} />
    </Frame>
  );
}

/** The ground of a text field that has no line below it. */
export const TEXT_BOX = { backgroundColor: GROUND_GRAY, borderRadius: 12, paddingHorizontal: 14 };

const styles = StyleSheet.create({
  name: TEXTS.label,
  disabledName: { color: '#999' },
  field: { borderBottomColor: '#666', borderBottomWidth: 1, paddingBottom: 8 },
  noUnderline: { borderBottomWidth: 0 },
  errorUnderline: { borderBottomColor: WARNING_RED },
  // As high as a picked value, so that both kinds of fields line up side by side. Of its line, 17
  // pixels grow with the letters.
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    marginTop: 16,
    minHeight: 24 + 17 * (textScale - 1),
  },
  fill: { flex: 1 },
  value: { color: '#666', fontFamily: 'Lato-Regular', fontSize: 16 },
  input: { minWidth: 0, outlineStyle: 'solid', outlineWidth: 0, padding: 0 },
  /** The placeholder is larger, but the field keeps its height when it gets a value. */
  buttonText: { lineHeight: 24 },
  buttonPlaceholder: { color: '#CCC', fontFamily: 'Lato-Black', fontSize: 20 },
  errorText: { color: WARNING_RED },
  errorBadge: {
    alignItems: 'center',
    backgroundColor: WARNING_RED,
    borderRadius: 8,
    height: 16,
    justifyContent: 'center',
    marginLeft: 8,
    width: 16,
  },
  errorBadgeText: { ...TEXTS.mark, lineHeight: 13 },
  clearButton: {
    alignItems: 'center',
    backgroundColor: '#999',
    borderRadius: 10,
    height: 20,
    justifyContent: 'center',
    marginLeft: 8,
    width: 20,
  },
  secretToggle: { ...TEXTS.action, marginLeft: 8 },
  counter: { color: '#999', fontFamily: 'Lato-Bold', fontSize: 12, textAlign: 'right' },
  errorMessage: { color: WARNING_RED, fontFamily: 'Lato-Bold', fontSize: 10, marginTop: 5 },
});
