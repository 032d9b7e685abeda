import { StyleSheet, Text } from 'react-native';
import {
  type EdgeOrNode,
  getIngredientUnitQuantityString,
  type MeasuredIngredient,
} from '../../core/amounts/ingredientAmounts';
import { useChosenUnits } from '../../core/amounts/unitsOnScreen';
import { TEXTS } from '../../core/theme/texts';

type Props = { line: EdgeOrNode<MeasuredIngredient>; scaleFactor?: number };

/** The amount of a recipe's ingredient, at the end of its row. */
export function IngredientAmount({ line, scaleFactor }: Props) {
  useChosenUnits();
  return <Text style={styles.amount}>{getIngredientUnitQuantityString(line, scaleFactor)}</Text>;
}

const styles = StyleSheet.create({
  amount: { ...TEXTS.text, flexShrink: 1, maxWidth: 110, textAlign: 'right' },
});
