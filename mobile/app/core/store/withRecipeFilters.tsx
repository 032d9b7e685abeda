import type { ComponentType } from 'react';
import { useSelector } from 'react-redux';
import * as recipeFilterActions from '../actions/recipeFilterActions';
import * as recipeSearchActions from '../actions/recipeSearchActions';
import {
  type Bound,
  type CreatorsOf,
  type FilterSliceSource,
  getSliceName,
  useCreatorsOfSlice,
} from './filterSliceBinding';
import type { RecipeFilterState } from './slices/recipeFilter';
import type { RootState } from './state';

const CATALOG = { ...recipeSearchActions, ...recipeFilterActions };

export type WithRecipeFilters = RecipeFilterState &
  Bound<CreatorsOf<typeof CATALOG>> & { filterReducerName: string };

type Source = FilterSliceSource & { cookNowFilter?: boolean };

export const getFilterReducerName = (props: FilterSliceSource) =>
  getSliceName(props, recipeFilterActions.DEFAULT_REDUCER_NAME);

/** Gives a screen the filters of the slice that it works on, and the actions that change them. */
export function withRecipeFilters<Props extends WithRecipeFilters>(Screen: ComponentType<Props>) {
  return function RecipeFilters(props: Omit<Props, keyof WithRecipeFilters> & Source) {
    const filterReducerName = getFilterReducerName(props);
    const creators = useCreatorsOfSlice(CATALOG, filterReducerName);
    const filters = useSelector(
      (state: RootState) => state[filterReducerName as 'recipeFilter'] as RecipeFilterState,
    );
    return (
      <Screen
        {...(props as unknown as Props)}
        {...filters}
        {...creators}
        cookNowFilter={props.cookNowFilter ?? filters?.cookNowFilter}
        filterReducerName={filterReducerName}
      />
    );
  };
}
