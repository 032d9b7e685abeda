import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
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
export function QuantityAnswer({
  answer,
  quantity: stored,
  minQuantity = 0,
  maxQuantity = 999,
  setQuantity,
  style,
}: Props) {
  const { quantity, increase, decrease } = useQuantity({
    quantity: stored,
    steps: {
      // A household can be larger than a filter allows. Then "+" mustn't make it smaller.
      up: number => Math.max(number, Math.min(number + 1, maxQuantity)),
      down: number => Math.max(number - 1, minQuantity),
    },
    onChange: setQuantity,
  });
  return (
    <View accessibilityLabel={answer} role="group" style={[styles.row, style]}>
      <Text style={styles.answer}>{answer}</Text>
      <QuantityPill
        of={answer}
        onDecrease={quantity > minQuantity ? decrease : undefined}
        onIncrease={increase}
      >
        {quantity}
      </QuantityPill>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 12, minHeight: 60 },
  answer: { ...TEXTS.name, flex: 1 },
});
