import { Component, createRef, type ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { CONTROL_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';

type Props = TextInputProps & {
  /** The label above the field. */
  name?: string;
  isValid?: boolean;
  LeftIcon?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  onClearInput?: () => void;
};

/** The text field with a border that newer forms use. `focusInput` moves the focus to it. */
export class ThemeTextInputNew extends Component<Props, { secureTextVisible: boolean }> {
  state = { secureTextVisible: false };

  private input = createRef<TextInputInstance>();

  focusInput = () => this.input.current?.focus();

  blurInput = () => this.input.current?.blur();

  onClearInput = () => this.props.onClearInput?.();

  private toggleSecureText = () =>
    this.setState(({ secureTextVisible }) => ({ secureTextVisible: !secureTextVisible }));

  render() {
    const {
      name,
      isValid,
      LeftIcon,
      containerStyle,
      onClearInput: _,
      secureTextEntry,
      ...input
    } = this.props;
    const { secureTextVisible } = this.state;
    return (
      <View style={containerStyle}>
        {!!name && <Text style={styles.name}>{name}</Text>}
        <View style={[styles.frame, isValid && styles.validFrame]}>
          <View style={[styles.row, isValid && styles.validRow]}>
            {!!LeftIcon && <View style={styles.leftIcon}>{LeftIcon}</View>}
            <TextInput
              accessibilityLabel={name}
              placeholderTextColor={TEXT_SOFT}
              style={styles.input}
              underlineColorAndroid="transparent"
              {...input}
              ref={this.input}
              secureTextEntry={secureTextEntry && !secureTextVisible}
            />
            {secureTextEntry && (
              <TouchableOpacity
                accessibilityRole="button"
                activeOpacity={0.8}
                hitSlop={17}
                onPress={this.toggleSecureText}
              >
                <Text style={styles.toggle}>{secureTextVisible ? 'HIDE' : 'SHOW'}</Text>
              </TouchableOpacity>
            )}
          </View>
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  name: {
    color: '#344054',
    fontFamily: 'Lato-Medium',
    fontSize: 14,
    lineHeight: 20,
    marginBottom: 3,
    marginLeft: 3,
  },
  frame: { borderColor: 'white', borderRadius: 12, borderWidth: 3 },
  validFrame: { borderColor: '#F0FBF7' },
  row: {
    alignItems: 'center',
    borderColor: CONTROL_GRAY,
    borderRadius: 8,
    borderWidth: 1,
    flexDirection: 'row',
    paddingHorizontal: 14,
  },
  validRow: { borderColor: THEME_GREEN },
  leftIcon: { marginRight: 8 },
  input: {
    flex: 1,
    fontFamily: 'Lato',
    fontSize: 16,
    height: 50,
    minWidth: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  toggle: { color: '#CCCCCC', fontFamily: 'Lato-Bold', fontSize: 10 },
});
