import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useCarts } from '../../carts/catalog/useCarts';
import type { RootState } from '../../core/store/state';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/useIngredients';

/**
 * Loads the pantry and the carts, which recipe cards need to count the available ingredients.
 * Render it once the recipes are on screen.
 */
export function IngredientsAtHand() {
  const isPantryKnown = useSelector(({ household }: RootState) => household.hash !== null);
  useEffect(() => {
    // Later, the query itself notices changes.
    if (!isPantryKnown) refreshHouseholdCoreIngredients();
  }, [isPantryKnown]);
  useCarts();
  return null;
}
