import type { ComponentType } from 'react';
import { useSelector } from 'react-redux';
import * as productFilterActions from '../actions/productFilterActions';
import { searchTermReset, searchTermSubmitted } from '../actions/productSearchActions';
import {
  filtersReset,
  filtersResetWithSearch,
  setLoadingFilteredResults,
  totalCountUpdated,
} from '../actions/recipeFilterActions';
import {
  type Bound,
  type CreatorsOf,
  type FilterSliceSource,
  getSliceName,
  useCreatorsOfSlice,
} from './filterSliceBinding';
import type { ProductFilterState } from './slices/productFilter';
import type { RootState } from './state';

const CATALOG = {
  ...productFilterActions,
  filtersReset,
  filtersResetWithSearch,
  setLoadingFilteredResults,
  totalCountUpdated,
  searchTermReset,
  searchTermSubmitted,
};

export type WithProductFilters = ProductFilterState &
  Bound<CreatorsOf<typeof CATALOG>> & { filterReducerName: string };

export const getFilterReducerName = (props: FilterSliceSource) =>
  getSliceName(props, productFilterActions.DEFAULT_REDUCER_NAME);

/** Gives a screen the product filters that it works on, and the actions that change them. */
export function withProductFilters<Props extends WithProductFilters>(Screen: ComponentType<Props>) {
  return function ProductFilters(props: Omit<Props, keyof WithProductFilters> & FilterSliceSource) {
    const filterReducerName = getFilterReducerName(props);
    const creators = useCreatorsOfSlice(CATALOG, filterReducerName);
    const filters = useSelector(
      (state: RootState) => state[filterReducerName as 'productFilter'] as ProductFilterState,
    );
    return (
      <Screen
        {...(props as unknown as Props)}
        {...filters}
        {...creators}
        filterReducerName={filterReducerName}
      />
    );
  };
}
