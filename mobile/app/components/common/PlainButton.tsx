import type { ComponentProps, ReactNode } from 'react';
import {
  type StyleProp,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';

export type ButtonProps = ComponentProps<typeof TouchableOpacity> & {
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  /** Before the label. */
  icon?: ReactNode;
  iconStyle?: StyleProp<ViewStyle>;
  /** After the label. */
  right?: ReactNode;
};

/** What all labelled buttons share; `children` lie behind the label. */
export const PlainButton = ({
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
    {!!icon && <View style={iconStyle}>{icon}</View>}
    <Text style={textStyle}>{text}</Text>
    {right}
  </TouchableOpacity>
);
