import { pluralize } from '../../core/utils/units';
import { DetailedNutrition } from '../../nutrition/components/DetailedNutrition';
import type { ShownRecipe } from '../recipeScreen';

/** What one serving of the recipe contains. */
export function RecipeNutrition({ recipe }: { recipe: ShownRecipe }) {
  const { servings, servingSizeInGrams, getCalories, recipenutrientSet } = recipe;
  if (!recipenutrientSet?.edges.length) return null;
  return (
    <DetailedNutrition
      kcal={getCalories}
      nutrients={recipenutrientSet.edges}
      rightSubtitle={servingSizeInGrams ? `${servingSizeInGrams}g EACH` : undefined}
      rightTitle={servings ? pluralize(servings, 'SERVING', true) : undefined}
    />
  );
}
