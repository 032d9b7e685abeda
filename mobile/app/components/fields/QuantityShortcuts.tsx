import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { readAmount } from '../../core/utils/units';
import { keepsFieldFocus } from '../../platform/keysAndFocus/keepsFieldFocus';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { useKeyboardHeight } from '../hooks/useKeyboardHeight';
import { INITIAL_WIDTH } from '../hooks/useScreenWidth';

const FRACTIONS = [
  { glyph: '⅛', name: 'an eighth', value: 0.125 },
  { glyph: '¼', name: 'a quarter', value: 0.25 },
  { glyph: '⅓', name: 'a third', value: 0.333 },
  { glyph: '½', name: 'a half', value: 0.5 },
  { glyph: '⅔', name: 'two thirds', value: 0.666 },
  { glyph: '¾', name: 'three quarters', value: 0.75 },
];

/** Thirds are rounded, so 1.33 and ⅔ add up to a little less than 2: such a sum is rounded up. */
function addFraction(quantity: number, fraction: number) {
  const sum = Number((quantity + fraction).toFixed(2));
  // Compares whole hundredths, because `4.9 % 1` is slightly more than 0.9.
  return Math.round(sum * 100) % 100 > 90 ? Math.ceil(sum) : sum;
}

type Props = {
  enabled?: boolean;
  /** A missing or empty quantity counts as 0. */
  quantity?: number | string | null;
  onChangeQuantity?: (quantity: number) => void;
};

/** Buttons above the keyboard that add a fraction to the quantity. */
export function QuantityShortcuts({ enabled, quantity, onChangeQuantity }: Props) {
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  if (!enabled) return <View />;
  const current = readAmount(`${quantity ?? ''}`);
  return (
    <View {...keepsFieldFocus} style={[styles.row, { bottom: keyboardHeight }]}>
      {FRACTIONS.map(({ glyph, name, value }) => (
        <TouchableOpacity
          accessibilityLabel={`Add ${name}`}
          accessibilityRole="button"
          activeOpacity={0.8}
          key={glyph}
          onPress={() => onChangeQuantity?.(addFraction(current, value))}
          style={styles.key}
        >
          <Text style={styles.glyph}>{glyph}</Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 3,
    justifyContent: 'space-between',
    left: 0,
    paddingBottom: 10,
    paddingHorizontal: 10,
    position: 'absolute',
    width: INITIAL_WIDTH,
  },
  key: {
    alignItems: 'center',
    backgroundColor: '#EEEEEE',
    borderRadius: 6,
    flexShrink: 1,
    minHeight: 45,
    justifyContent: 'center',
    width: 56,
  },
  // Lato has only three of the six fractions, so the keys use the system's font.
  glyph: { color: TEXT_DARK, fontSize: 20, fontWeight: '900' },
});
