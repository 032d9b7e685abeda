import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { getIngredientFraction } from '../../core/amounts/ingredientAmounts';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { nameOfLine } from '../../ingredients/recipeLine';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';

type Props = { ingredient: RecipeIngredientEdge; onPress: () => void; left?: ReactNode };

/** An ingredient of the recipe, with its amount. */
export const IngredientEntryRow = ({ ingredient, onPress, left }: Props) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.row}>
    {left}
    <Text style={styles.name}>{nameOfLine(ingredient.node)}</Text>
    <Text style={styles.amount}>{getIngredientFraction(ingredient).trim()}</Text>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 12, minHeight: 54, paddingVertical: 10 },
  name: { ...TEXTS.name, ...FILLS_ROW },
  amount: TEXTS.detail,
});
