import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { saveTrackingRecipe, startTrackingRecipe } from '../core/actions/recipeActions';
import type { ShownRecipe } from './recipeScreen';

/**
 * Counts the time for which a recipe's directions are open: who reads them long enough has cooked it.
 * The web page that it comes from counts, too, but closing it leaves the directions below it open.
 */
export function useCookingTime(recipe: ShownRecipe, { isWebPage = false } = {}) {
  const dispatch = useDispatch();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another recipe starts a new count
  useEffect(() => {
    dispatch(startTrackingRecipe({ recipe }));
    return () => {
      dispatch(saveTrackingRecipe({ recipe, stopTracking: !isWebPage }));
    };
  }, [recipe.id]);
}
