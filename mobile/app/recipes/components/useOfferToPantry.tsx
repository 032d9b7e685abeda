import { useSheet } from '../../core/sheets';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { AddIngredientsToPantryModal } from './AddIngredientsToPantryModal';

/**
 * Returns the ingredients that are neither in the pantry nor going to be bought. The household may
 * have them anyway.
 */
export const getMissingIngredientsToAddToPantry = ({
  missingIngredients,
  selectedRecipeIngredientIds,
}: SelectIngredientsState) =>
  missingIngredients.filter(
    ({ node }) => node.coreIngredient && !selectedRecipeIngredientIds.has(node.id),
  );

/**
 * Called after the user has chosen ingredients to buy. It offers to add the remaining ones to the
 * pantry, or closes the sheet if there are none.
 */
export function useOfferToPantry(scaleFactor?: number) {
  const { closeSheet, openSheet } = useSheet();
  return (choice?: SelectIngredientsState) => {
    const ingredients = choice ? getMissingIngredientsToAddToPantry(choice) : [];
    if (ingredients.length === 0) closeSheet();
    else {
      openSheet(
        <AddIngredientsToPantryModal ingredients={ingredients} scaleFactor={scaleFactor} />,
      );
    }
  };
}
