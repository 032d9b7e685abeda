import { useSheet } from '../../core/sheets';
import type { SelectIngredientsState } from '../../ingredients/components/IngredientChoice';
import { AddIngredientsToPantryModal } from './AddIngredientsToPantryModal';

/** Ingredients that are neither bought nor recorded in the pantry: the household may have them anyway. */
export const getMissingIngredientsToAddToPantry = ({
  missingIngredients,
  selectedRecipeIngredientIds,
}: SelectIngredientsState) =>
  missingIngredients.filter(
    ({ node }) => node.coreIngredient && !selectedRecipeIngredientIds.has(node.id),
  );

/**
 * For the end of a sheet in which ingredients were chosen: goes on with those that the household neither
 * buys nor has recorded, or closes the sheet.
 */
export function useOfferToPantry() {
  const { closeSheet, openSheet } = useSheet();
  return (choice?: SelectIngredientsState) => {
    const ingredients = choice ? getMissingIngredientsToAddToPantry(choice) : [];
    if (ingredients.length > 0)
      openSheet(<AddIngredientsToPantryModal ingredients={ingredients} />);
    else closeSheet();
  };
}
