import { StyleSheet, Text, View } from 'react-native';
import { TEXTS } from '../../core/theme/texts';
import { enumerate } from '../../core/utils/text';
import { pluralize } from '../../core/utils/units';
import { DetailedNutrition } from '../../nutrition/components/DetailedNutrition';
import type { ShownRecipe } from '../recipeScreen';

/** Shows the nutrients of one serving, or why they are unknown. */
export function RecipeNutrition({ recipe }: { recipe: ShownRecipe }) {
  const { servings, servingSizeInGrams, getCalories, recipenutrientSet } = recipe;
  if (!recipenutrientSet?.edges.length) {
    return <NutritionGap lines={recipe.linesWithoutNutrition ?? []} />;
  }
  return (
    <DetailedNutrition
      kcal={getCalories}
      nutrients={recipenutrientSet.edges}
      rightSubtitle={servingSizeInGrams ? `${servingSizeInGrams}g EACH` : undefined}
      rightTitle={servings ? pluralize(servings, 'SERVING', true) : undefined}
    />
  );
}

const MOST_LINES = 3;

function NutritionGap({ lines }: { lines: readonly string[] }) {
  if (lines.length === 0) return null;
  const named = lines.slice(0, MOST_LINES).map(line => `“${line}”`);
  const more = lines.length > MOST_LINES ? [`${lines.length - MOST_LINES} more`] : [];
  return (
    <View style={styles.card}>
      <Text accessibilityRole="header" style={TEXTS.title}>
        Nutrition
      </Text>
      <Text style={TEXTS.note}>
        {`There are no calories for this recipe: nobody knows what ${enumerate([...named, ...more])} would add.`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: 'white', gap: 6, padding: 20 },
});
