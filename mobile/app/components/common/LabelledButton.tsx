import type { ComponentProps, ReactNode } from 'react';
import {
  type StyleProp,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

export type ButtonProps = ComponentProps<typeof TouchableOpacity> & {
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  /** Shown before the label. */
  icon?: ReactNode;
  iconStyle?: StyleProp<ViewStyle>;
  /** Shown after the label. */
  right?: ReactNode;
};

/** The base of all buttons with a label. `children` are rendered behind the label. */
export const LabelledButton = ({
  text,
  textStyle,
  icon,
  iconStyle,
  right,
  children,
  ...touchable
}: ButtonProps) => (
  <TouchableOpacity accessibilityRole="button" {...touchable}>
    {children}
    {!!icon && (
      <View aria-hidden style={iconStyle}>
        {icon}
      </View>
    )}
    <Text numberOfLines={2} style={textStyle}>
      {text}
    </Text>
    {right}
  </TouchableOpacity>
);

/** The look of the green button; its white variants start from it. */
export const BUTTON_LOOK = {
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
  text: { ...TEXTS.onColor, flexShrink: 1, textAlign: 'center' },
  outline: { backgroundColor: 'white', borderColor: THEME_GREEN, borderWidth: 2 },
  outlineText: { color: THEME_GREEN },
  secondaryText: { color: '#344054', fontFamily: 'Lato-Medium', fontSize: 14 },
} satisfies Record<string, ViewStyle | TextStyle>;
