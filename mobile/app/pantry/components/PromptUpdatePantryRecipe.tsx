import type { RecipeRecord } from '../../core/actions/recipeActions';
import { isInStock } from '../../products/purchaseRecord';
import { usePurchasesForIngredients } from '../catalog/usePurchases';
import { PromptUpdatePantry } from './PromptUpdatePantry';

type Recipe = RecipeRecord & { coreIngredientIdList?: string[] | null };

/**
 * Lists the purchases that match a cooked recipe's ingredients, since some are probably used up
 * now.
 */
export function PromptUpdatePantryRecipe({ recipe }: { recipe: Recipe }) {
  const { data, loading, error, refetch } = usePurchasesForIngredients(recipe.coreIngredientIdList);
  return (
    <PromptUpdatePantry
      loading={loading}
      onTryAgain={error && !data ? () => refetch() : undefined}
      purchases={data?.householdPurchases.edges.map(({ node }) => node).filter(isInStock)}
      recipe={recipe}
    />
  );
}

PromptUpdatePantryRecipe.displayName = 'PromptUpdatePantryRecipe';
