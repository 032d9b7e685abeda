import * as productFilterActions from '../actions/productFilterActions';
import { searchTermReset, searchTermSubmitted } from '../actions/productSearchActions';
import {
  filtersReset,
  filtersResetWithSearch,
  setLoadingFilteredResults,
  totalCountUpdated,
} from '../actions/recipeFilterActions';
import { withHook } from '../withHook';
import { type FilterSliceSource, useFilterSlice } from './useFilterSlice';

const CATALOG = {
  ...productFilterActions,
  filtersReset,
  filtersResetWithSearch,
  setLoadingFilteredResults,
  totalCountUpdated,
  searchTermReset,
  searchTermSubmitted,
};

export const useProductFilters = (source: FilterSliceSource) =>
  useFilterSlice(source, CATALOG, productFilterActions.DEFAULT_REDUCER_NAME);

export type WithProductFilters = ReturnType<typeof useProductFilters>;

/** Gives a screen the product filters of its slice, and the actions that change them. */
export const withProductFilters = withHook(useProductFilters);
