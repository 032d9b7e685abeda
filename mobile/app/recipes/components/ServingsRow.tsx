import { StyleSheet, Text, View } from 'react-native';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { SheetRow } from '../../components/sheets/SheetRow';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  servings: number;
  /** The factor by which the servings are multiplied; 1 by default. */
  scaleFactor?: number;
  onSelect: (servings: number) => void;
};

/** Shows the number of servings, and lets the user change it. */
export function ServingsRow({ servings, scaleFactor = 1, onSelect }: Props) {
  const { quantity, increase, decrease } = useQuantity({
    quantity: servings,
    steps: 'whole',
    onChange: onSelect,
  });
  return (
    <SheetRow label="SERVINGS">
      <View style={styles.amount}>
        {scaleFactor !== 1 && <Text style={styles.scaled}>{`SCALED ${scaleFactor}X`}</Text>}
        <QuantityPill
          iconSize={25}
          onDecrease={quantity > 1 ? decrease : undefined}
          onIncrease={increase}
        >
          {quantity}
        </QuantityPill>
      </View>
    </SheetRow>
  );
}

const styles = StyleSheet.create({
  amount: {
    alignItems: 'center',
    flexDirection: 'row',
    flexShrink: 1,
    flexWrap: 'wrap',
    gap: 14,
    justifyContent: 'flex-end',
  },
  scaled: { ...TEXTS.group, flexShrink: 1, textAlign: 'right' },
});
