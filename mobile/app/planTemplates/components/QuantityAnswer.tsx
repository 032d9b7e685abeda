import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  answer: string;
  quantity: number;
  minQuantity?: number;
  maxQuantity?: number;
  setQuantity: (quantity: number) => void;
  style?: StyleProp<ViewStyle>;
};

/** A number that the user can increase and decrease. */
export const QuantityAnswer = ({
  answer,
  quantity,
  minQuantity = 0,
  maxQuantity = 999,
  setQuantity,
  style,
}: Props) => (
  <View accessibilityLabel={answer} role="group" style={[styles.row, style]}>
    <Text style={styles.answer}>{answer}</Text>
    <QuantityPill
      onDecrease={
        quantity > minQuantity ? () => setQuantity(Math.max(quantity - 1, minQuantity)) : undefined
      }
      onIncrease={() => setQuantity(Math.min(quantity + 1, maxQuantity))}
    >
      {quantity}
    </QuantityPill>
  </View>
);

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 12, minHeight: 60 },
  answer: { ...TEXTS.name, flex: 1 },
});
