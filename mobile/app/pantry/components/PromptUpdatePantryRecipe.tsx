import type { RecipeRecord } from '../../core/actions/recipeActions';
import { isInStock } from '../../products/purchaseRecord';
import { type WithHouseholdPurchases, withHouseholdPurchaseQuery } from '../catalog/withPurchases';
import { PromptUpdatePantry } from './PromptUpdatePantry';

type Recipe = RecipeRecord & { coreIngredientIdList?: string[] | null };

const PromptForRecipe = withHouseholdPurchaseQuery(
  ({ recipe, householdPurchases, loading }: WithHouseholdPurchases & { recipe: Recipe }) => (
    <PromptUpdatePantry
      loading={loading}
      purchases={householdPurchases?.edges.map(({ node }) => node).filter(isInStock)}
      recipe={recipe}
    />
  ),
);

/**
 * Lists the purchases that match a cooked recipe's ingredients, since some are probably used up
 * now.
 */
export const PromptUpdatePantryRecipe = ({ recipe }: { recipe: Recipe }) => (
  <PromptForRecipe parents recipe={recipe} substitutes />
);

PromptUpdatePantryRecipe.displayName = 'PromptUpdatePantryRecipe';
