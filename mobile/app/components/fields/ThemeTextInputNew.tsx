import type { ReactNode, Ref } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { CONTROL_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { returnKeyFor, type TextField, useTextField } from './useTextField';

/** The functions of the field's `ref`. */
export type ThemeTextInputNew = TextField;

type Props = TextInputProps & {
  ref?: Ref<ThemeTextInputNew>;
  /** The label above the field. */
  name?: string;
  isValid?: boolean;
  LeftIcon?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
};

/** The text field with a border that newer forms use. */
export function ThemeTextInputNew({
  ref,
  name,
  isValid,
  LeftIcon,
  containerStyle,
  secureTextEntry,
  onChangeText,
  ...input
}: Props) {
  const field = useTextField({
    ref,
    secureTextEntry,
    onChangeText,
    toggleStyle: styles.toggle,
  });
  return (
    <View style={containerStyle}>
      {!!name && <Text style={styles.name}>{name}</Text>}
      <View style={[styles.frame, isValid && styles.validFrame]}>
        <View style={[styles.row, isValid && styles.validRow]}>
          {!!LeftIcon && <View style={styles.leftIcon}>{LeftIcon}</View>}
          <TextInput
            accessibilityLabel={name}
            placeholderTextColor={TEXT_SOFT}
            returnKeyType={returnKeyFor(input)}
            style={styles.input}
            underlineColorAndroid="transparent"
            {...input}
            {...field.inputProps}
          />
          {field.toggle}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  name: {
    color: '#344054',
    fontFamily: 'Lato-Medium',
    fontSize: 14,
    lineHeight: 20,
    marginBottom: 3,
  },
  // The frame lies outside the field, so that the field has the width of what is above and below.
  frame: { borderColor: 'white', borderRadius: 12, borderWidth: 3, marginHorizontal: -3 },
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
    minHeight: 50,
    minWidth: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  toggle: TEXTS.action,
});
