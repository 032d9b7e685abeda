import type { VariablesOf } from '../../core/data/graphql';
import { ToastService } from '../../core/toast/toastService';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { SelectIngredientsModal } from '../../ingredients/components/SelectIngredientsModal';
import type { ADD_COLLECTION_ITEM_TO_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { useOfferToPantry } from '../../recipes/components/useOfferToPantry';
import { exactScale } from '../../recipes/scale';
import { addPlanItem } from '../planItemChanges';

type Addition = VariablesOf<typeof ADD_COLLECTION_ITEM_TO_PLAN_MUTATION> & { recipeId: string };

/**
 * Adds a recipe to a plan whose food is kept on the shopping list. The user chooses which
 * ingredients to buy.
 */
export function AddRecipeToPlanModal({ addition }: { addition: Addition }) {
  const { recipe, query } = useRecipe(addition.recipeId);
  const scaleFactor = exactScale(addition.scaleFactor ?? 1, recipe?.servings);
  const offerToPantry = useOfferToPantry(scaleFactor);

  const add = async (choice: SelectIngredientsState) => {
    offerToPantry(choice);
    const answer = await addPlanItem({
      ...addition,
      recipeIngredientIdsToAdd: [...choice.selectedRecipeIngredientIds],
    });
    if (!answer || answer === 'waits') return;
    ToastService.showToastInModal(`${recipe?.title} was added to your plan`);
  };
  return (
    <SelectIngredientsModal
      onAdd={add}
      recipeQuery={query}
      scaleFactor={scaleFactor}
      segmentedCheckUncheck
      type="Shopping Cart"
    />
  );
}
AddRecipeToPlanModal.displayName = 'AddRecipeToPlanModal';
