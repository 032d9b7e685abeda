import { useState } from 'react';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { send } from '../../core/graphql/send';
import { ToastService } from '../../core/toast/toastService';
import { roundToHundredths } from '../../core/utils/units';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { SelectIngredientsModal } from '../../ingredients/components/SelectIngredientsModal';
import { ADD_RECIPE_TO_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { setOnShoppingListOptimistic } from '../addRecipeTo';
import { useRecipe } from '../catalog/useRecipe';
import { exactScale } from '../exactScale';
import { ServingsRow } from './ServingsRow';
import { useOfferToPantry } from './useOfferToPantry';

export type AddRecipeToShoppingListModalProps = {
  recipe: { id: string };
  /** The factor by which the recipe's amounts are multiplied at first. */
  scaleFactor?: number;
};

/** Adds a recipe's ingredients to the shopping list, for the chosen number of servings. */
export function AddRecipeToShoppingListModal({
  recipe: { id },
  scaleFactor: asked = 1,
}: AddRecipeToShoppingListModalProps) {
  const { recipe, query } = useRecipe(id);
  const [chosenServings, chooseServings] = useState<number>();
  const ownServings = recipe?.servings;

  const scaleFactor =
    chosenServings && ownServings ? roundToHundredths(chosenServings / ownServings) : asked;
  const shownScale = exactScale(scaleFactor, ownServings);
  const offerToPantry = useOfferToPantry(shownScale);

  const add = async (choice: SelectIngredientsState) => {
    const isAdded = await send(
      ADD_RECIPE_TO_SHOPPING_LIST_MUTATION,
      {
        recipeId: id,
        recipeIngredientIdsToAdd: [...choice.selectedRecipeIngredientIds],
        scaleFactor,
      },
      `Could not add ${recipe?.title} to your shopping list`,
    );
    if (!isAdded) return;
    setOnShoppingListOptimistic({ recipeId: id, isOnShoppingList: true });
    ToastService.showToastInModal(`${recipe?.title} was added to your shopping list`);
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
              servings={chosenServings ?? Math.round((ownServings || 1) * asked)}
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
