import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

type Props = { children: ReactNode; contentStyle?: StyleProp<ViewStyle> };

/**
 * Replaces what React Navigation renders around each screen in browsers. The original prepares
 * gestures and animations, but in browsers, screens appear and disappear at once. For this it
 * renders seven components more, renders all screens' frames again when one has opened, and changes
 * the styles of the page, so that the browser lays out everything once more. This can go when it
 * leaves that out by itself.
 */
export const Card = ({ children, contentStyle }: Props) => (
  <View style={[styles.card, contentStyle]}>{children}</View>
);

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } });
