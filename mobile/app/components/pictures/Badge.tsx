import { memo } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';

type Props = {
  number?: number | string | null;
  /** Stays in the layout flow instead of floating at the parent's corner. */
  noFloat?: boolean;
  secondary?: boolean;
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export const Badge = memo(function Badge({
  number,
  noFloat,
  secondary,
  color,
  style,
  textStyle,
}: Props) {
  if (!number) return <View />;
  return (
    <View
      style={[
        styles.pill,
        !noFloat && styles.floating,
        secondary && styles.secondary,
        style,
        !!color && { backgroundColor: color },
      ]}
    >
      <Text style={[styles.text, secondary && styles.secondaryText, textStyle]}>{number}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderRadius: 12.5,
    minHeight: 17,
    justifyContent: 'center',
    minWidth: 25,
    paddingHorizontal: 5,
  },
  floating: { position: 'absolute', right: 0, top: 0 },
  secondary: { backgroundColor: '#EEE' },
  text: { color: 'white', fontFamily: 'Lato-Regular', fontSize: 10, textAlign: 'center' },
  secondaryText: { color: '#666', fontFamily: 'Lato-Bold' },
});
