import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, View, type ViewStyle } from 'react-native';

type Props = Omit<PressableProps, 'disabled' | 'style' | 'children'> & {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * A button when there is something to press, else a plain view: screen readers would announce a
 * disabled button, and read its whole content as one text.
 */
export const PressableIfUseful = ({ onPress, style, children, ...button }: Props) =>
  onPress ? (
    <Pressable accessibilityRole="button" {...button} onPress={onPress} style={style}>
      {children}
    </Pressable>
  ) : (
    <View style={style}>{children}</View>
  );
