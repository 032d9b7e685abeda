import { listFilterActions } from '../actions/listFilters';
import { rangeFilterActions } from '../actions/rangeFilters';
import * as recipeFilterActions from '../actions/recipeFilterActions';
import { type FilterSliceSource, useFilterSlice } from './useFilterSlice';

const CATALOG = {
  ...recipeFilterActions,
  ...listFilterActions,
  ...rangeFilterActions,
};

/** Returns the recipe filters of the screen's slice, and the actions that change them. */
export function useRecipeFilters(source: FilterSliceSource & { cookNowFilter?: boolean }) {
  const slice = useFilterSlice(source, CATALOG, recipeFilterActions.DEFAULT_REDUCER_NAME);
  return { ...slice, cookNowFilter: source.cookNowFilter ?? slice.cookNowFilter };
}

export type RecipeFilters = ReturnType<typeof useRecipeFilters>;
