import { Component, createRef } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { FAINT_GRAY, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { IconButton } from './IconButton';

type Props = Omit<TextInputProps, 'onPress' | 'style'> & {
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

export class ThemeTextInput extends Component<Props, { secureTextVisible: boolean }> {
  state = { secureTextVisible: false };

  private input = createRef<TextInputInstance>();

  focusInput = () => this.input.current?.focus();

  blurInput = () => this.input.current?.blur();

  private toggleSecureText = () =>
    this.setState(({ secureTextVisible }) => ({ secureTextVisible: !secureTextVisible }));

  private renderClearButton() {
    const { clearButton, value, onClearInput, name } = this.props;
    if (!clearButton || !value) return null;
    return (
      <IconButton
        color="white"
        hitSlop={12}
        label={`Clear ${name ?? ''}`.trim()}
        name="remove"
        onPress={onClearInput}
        size={12}
        style={styles.clearButton}
      />
    );
  }

  private renderValue() {
    const { value, placeholder, style } = this.props;
    return (
      <View style={[styles.row, style as StyleProp<ViewStyle>]}>
        <Text style={[value ? styles.value : styles.buttonPlaceholder, styles.fill, style]}>
          {value || placeholder}
        </Text>
        {this.renderClearButton()}
      </View>
    );
  }

  private renderInput({ style, ...inputProps }: TextInputProps) {
    const { error, errorHighlight, errorUnderline, name, secureTextEntry } = this.props;
    const { secureTextVisible } = this.state;
    return (
      <View style={styles.row}>
        <TextInput
          accessibilityLabel={name}
          aria-invalid={error}
          placeholderTextColor={FAINT_GRAY}
          underlineColorAndroid="transparent"
          {...inputProps}
          ref={this.input}
          secureTextEntry={secureTextEntry && !secureTextVisible}
          style={[
            styles.value,
            styles.input,
            styles.fill,
            style,
            error && errorHighlight && styles.errorText,
          ]}
        />
        {error && !errorUnderline && !errorHighlight && (
          <View accessibilityLabel="Invalid" style={styles.errorBadge}>
            <Text style={styles.errorBadgeText}>x</Text>
          </View>
        )}
        {this.renderClearButton()}
        {secureTextEntry && (
          <TouchableOpacity
            accessibilityRole="button"
            hitSlop={17}
            onPress={this.toggleSecureText}
            style={styles.secureToggle}
          >
            <Text style={styles.secureToggleText}>{secureTextVisible ? 'HIDE' : 'SHOW'}</Text>
          </TouchableOpacity>
        )}
      </View>
    );
  }

  render() {
    const {
      name,
      value = '',
      limit,
      hideLimit,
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
      containerStyle,
      maxLength,
      ...inputProps
    } = this.props;
    const marksUnderline = error && errorUnderline;
    const content = (
      <>
        {!!name && (
          <Text
            style={[
              styles.name,
              disabled && styles.disabledName,
              marksUnderline && styles.errorText,
            ]}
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
          {button
            ? this.renderValue()
            : this.renderInput({ ...inputProps, value, maxLength: limit ?? maxLength })}
        </View>
        {!!limit && !hideLimit && (
          <Text style={styles.counter}>
            {value.length}/{limit}
          </Text>
        )}
        {!!errorMessage && (
          <Text accessibilityLiveRegion="polite" style={styles.errorMessage}>
            {errorMessage}
          </Text>
        )}
      </>
    );
    if (button) {
      return (
        <TouchableOpacity
          accessibilityRole="button"
          activeOpacity={0.6}
          disabled={disabled}
          onPress={onPress}
          style={containerStyle}
        >
          {content}
        </TouchableOpacity>
      );
    }
    // Keyboards and screen readers focus the field, not the area around it.
    return (
      <Pressable accessible={false} onPress={this.focusInput} style={containerStyle} tabIndex={-1}>
        {content}
      </Pressable>
    );
  }
}

const styles = StyleSheet.create({
  name: TEXTS.label,
  disabledName: { color: '#999' },
  field: { borderBottomColor: '#666', borderBottomWidth: 1, paddingBottom: 8 },
  noUnderline: { borderBottomWidth: 0 },
  errorUnderline: { borderBottomColor: WARNING_RED },
  row: { alignItems: 'center', flexDirection: 'row', marginTop: 16, minHeight: 20 },
  fill: { flex: 1 },
  value: { color: '#666', fontFamily: 'Lato-Regular', fontSize: 16 },
  input: { minWidth: 0, outlineStyle: 'solid', outlineWidth: 0, padding: 0 },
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
  secureToggle: { marginLeft: 8 },
  secureToggleText: { color: '#CCC', fontFamily: 'Lato-Black', fontSize: 8 },
  counter: { color: '#999', fontFamily: 'Lato-Bold', fontSize: 12, textAlign: 'right' },
  errorMessage: { color: WARNING_RED, fontFamily: 'Lato-Bold', fontSize: 10, marginTop: 5 },
});
