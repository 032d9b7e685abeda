import { useState } from 'react';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { changeOrWait } from '../../core/changes/change';
import { ToastService } from '../../core/toast/toastService';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { SelectIngredientsModal } from '../../ingredients/components/SelectIngredientsModal';
import { useRecipe } from '../catalog/useRecipe';
import { RECIPE_ON_LIST } from '../recipeOnList';
import { exactScale, scaledServings, scaleFor } from '../scale';
import { ServingsRow } from './ServingsRow';
import { useOfferToPantry } from './useOfferToPantry';

type Props = {
  recipe: { id: string };
  /** The factor by which the recipe's amounts are multiplied at first. */
  scaleFactor?: number;
};

/** Adds a recipe's ingredients to the shopping list, for the chosen number of servings. */
export function AddRecipeToShoppingListModal({ recipe: { id }, scaleFactor: asked = 1 }: Props) {
  const { recipe, query } = useRecipe(id);
  const [chosenServings, chooseServings] = useState<number>();
  const scaleFactor = chosenServings ? scaleFor(chosenServings, recipe?.servings) : asked;
  const shownScale = exactScale(scaleFactor, recipe?.servings);
  const offerToPantry = useOfferToPantry(shownScale);

  const add = async (choice: SelectIngredientsState) => {
    const answer = await changeOrWait(RECIPE_ON_LIST, {
      recipeId: id,
      title: recipe?.title ?? 'the recipe',
      recipeIngredientIdsToAdd: [...choice.selectedRecipeIngredientIds],
      scaleFactor,
    });
    if (!answer) return;
    if (answer !== 'waits') {
      ToastService.showToastInModal(`${recipe?.title} was added to your shopping list`);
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
      recipeQuery={query}
      scaleFactor={shownScale}
      segmentedCheckUncheck
      type="Shopping List"
    />
  );
}
