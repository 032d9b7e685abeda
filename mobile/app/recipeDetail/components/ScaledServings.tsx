import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { QuantityPill } from '../../components/fields/QuantityPill';
import { useQuantity } from '../../components/fields/useQuantity';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { setScaledRecipeServings } from '../../recipes/recipeState';
import { scaledServings, scaleFor } from '../../recipes/scale';
import type { ShownRecipe } from '../recipeScreen';

/**
 * Lets the user change the number of servings. All amounts change with it, and the recipe remembers
 * it.
 */
export function ScaledServings({ recipe, factor }: { recipe: ShownRecipe; factor: number }) {
  const dispatch = useDispatch();
  const { quantity, increase, decrease } = useQuantity({
    id: recipe.id,
    quantity: Math.round(scaledServings(factor, recipe.servings)),
    steps: 'whole',
    onChange: servings => {
      const scaleFactor = scaleFor(servings, recipe.servings);
      dispatch(setScaledRecipeServings({ recipeId: recipe.id, scaleFactor }));
    },
  });
  return (
    <View style={styles.row}>
      <Text style={styles.label}>SERVINGS</Text>
      {factor !== 1 && <Text style={styles.factor}>{`SCALED ${factor}X`}</Text>}
      <View style={styles.space} />
      <QuantityPill iconSize={25} onDecrease={decrease} onIncrease={increase}>
        {quantity}
      </QuantityPill>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 10, minHeight: 60, paddingHorizontal: 20 },
  label: TEXTS.label,
  factor: TEXTS.group,
  space: { flex: 1 },
});
