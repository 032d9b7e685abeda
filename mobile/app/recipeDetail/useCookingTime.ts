import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { saveTrackingRecipe, startTrackingRecipe } from '../core/actions/recipeActions';
import type { ShownRecipe } from './recipeScreen';

/**
 * Measures how long a recipe's directions are open, because a user who reads them long enough has
 * probably cooked the recipe. The recipe's web page counts as well. When it closes, the measurement
 * continues, because the directions below it are still open.
 */
export function useCookingTime(recipe: ShownRecipe, { isWebPage = false } = {}) {
  const dispatch = useDispatch();
  // biome-ignore lint/correctness/useExhaustiveDependencies: starts again only for another recipe
  useEffect(() => {
    dispatch(startTrackingRecipe({ recipe }));
    return () => {
      dispatch(saveTrackingRecipe({ recipe, stopTracking: !isWebPage }));
    };
  }, [recipe.id]);
}
