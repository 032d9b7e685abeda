import { StyleSheet, View, type ViewProps } from 'react-native';

type Props = ViewProps & { enabled: boolean; layout: unknown };

/**
 * Replaces what React Navigation renders inside each screen in browsers. The original supports pages
 * that scroll as a whole. For this it measures the page and changes its styles whenever a screen
 * opens, so that the browser lays out everything once more. This can go when it leaves pages alone that
 * don't scroll as a whole.
 */
export const CardContent = ({ enabled, layout, style, ...view }: Props) => (
  <View {...view} pointerEvents="box-none" style={[styles.card, style]} />
);

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } });
