import { useState } from 'react';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { changeOrWait } from '../../core/data/change';
import { ToastService } from '../../core/toast/toastService';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { SelectIngredientsModal } from '../../ingredients/components/SelectIngredientsModal';
import { useRecipe } from '../catalog/useRecipe';
import { additionOfRecipe, RECIPE_ON_LIST } from '../recipeOnList';
import { exactScale, scaledServings, scaleFor } from '../scale';
import { useFoodToBuy } from '../useFoodToBuy';
import { useListedRecipe } from '../useListedRecipe';
import { ServingsRow } from './ServingsRow';
import { useOfferToPantry } from './useOfferToPantry';

type Props = {
  recipe: { id: string };
  /**
   * The factor by which the recipe's amounts are multiplied at first. Without it, the one on the
   * list holds.
   */
  scaleFactor?: number;
};

/** Adds a recipe's ingredients to the shopping list, for the chosen number of servings. */
export function AddRecipeToShoppingListModal({ recipe: { id }, scaleFactor: given }: Props) {
  const { recipe, query } = useRecipe(id);
  const listed = useListedRecipe(id);
  const asked = given ?? listed?.scaleFactor ?? 1;
  const [chosenServings, chooseServings] = useState<number>();
  const scaleFactor = chosenServings ? scaleFor(chosenServings, recipe?.servings) : asked;
  const isRescaled = !!(chosenServings || given) && scaleFactor !== listed?.scaleFactor;
  const shownScale = exactScale(scaleFactor, recipe?.servings);
  const { food, linesOf } = useFoodToBuy(recipe, shownScale);
  const offerToPantry = useOfferToPantry(shownScale);

  const add = async (choice: SelectIngredientsState) => {
    if (!recipe) return;
    const chosen = [...choice.selectedRecipeIngredientIds].filter(
      // They were selected because the cart contains them.
      lineId => !(listed?.lineIds.has(lineId) && choice.cartRecipeIngredientIds.has(lineId)),
    );
    const answer = await changeOrWait(RECIPE_ON_LIST, {
      ...additionOfRecipe(recipe, linesOf(chosen), scaleFactor),
      // Servings that the user hasn't changed stay as they are on the list.
      scaleFactor: isRescaled ? scaleFactor : undefined,
    });
    if (!answer) return;
    if (answer !== 'waits') {
      ToastService.showToastInModal(`${recipe.title} was added to your shopping list`);
    }
    offerToPantry(choice);
  };

  return (
    <SelectIngredientsModal
      disableOnZero
      HeaderComponent={
        recipe && (
          <>
            <InfoBanner text="Select the items you’d like to add to your shopping list" />
            <ServingsRow
              onSelect={chooseServings}
              scaleFactor={scaleFactor}
              servings={chosenServings ?? Math.round(scaledServings(asked, recipe?.servings))}
            />
          </>
        )
      }
      key={scaleFactor}
      onAdd={add}
      recipeQuery={{ ...query, data: food }}
      scaleFactor={shownScale}
      segmentedCheckUncheck
      type="Shopping List"
    />
  );
}
