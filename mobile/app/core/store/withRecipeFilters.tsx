import type { ComponentType } from 'react';
import * as recipeFilterActions from '../actions/recipeFilterActions';
import * as recipeSearchActions from '../actions/recipeSearchActions';
import { type FilterSliceSource, getSliceName, useFilterSlice } from './filterSliceBinding';

const CATALOG = { ...recipeSearchActions, ...recipeFilterActions };

type Source = FilterSliceSource & { cookNowFilter?: boolean };

export const getFilterReducerName = (props: FilterSliceSource) =>
  getSliceName(props, recipeFilterActions.DEFAULT_REDUCER_NAME);

function useRecipeFilters(source: Source) {
  const slice = useFilterSlice(source, CATALOG, recipeFilterActions.DEFAULT_REDUCER_NAME);
  return { ...slice, cookNowFilter: source.cookNowFilter ?? slice.cookNowFilter };
}

export type WithRecipeFilters = ReturnType<typeof useRecipeFilters>;

/** Gives a screen the filters of the slice that it works on, and the actions that change them. */
export function withRecipeFilters<Props extends WithRecipeFilters & Source>(
  Screen: ComponentType<Props>,
) {
  return function RecipeFilters(props: Omit<Props, keyof WithRecipeFilters> & Source) {
    return <Screen {...(props as Props)} {...useRecipeFilters(props)} />;
  };
}
