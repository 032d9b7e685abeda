import type { ComponentProps, ReactNode } from 'react';
import {
  type StyleProp,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { textScale } from '../../platform/screen/textScale';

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
    <Text numberOfLines={textScale > 1 ? undefined : 2} style={textStyle}>
      {text}
    </Text>
    {right}
  </TouchableOpacity>
);
