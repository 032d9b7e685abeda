import * as productFilterActions from '../actions/productFilterActions';
import { searchTermReset, searchTermSubmitted } from '../actions/productSearchActions';
import {
  filtersReset,
  setLoadingFilteredResults,
  totalCountUpdated,
} from '../actions/recipeFilterActions';
import { type FilterSliceSource, useFilterSlice } from './useFilterSlice';

const CATALOG = {
  ...productFilterActions,
  filtersReset,
  setLoadingFilteredResults,
  totalCountUpdated,
  searchTermReset,
  searchTermSubmitted,
};

/** Returns the product filters of the screen's slice, and the actions that change them. */
export const useProductFilters = (source: FilterSliceSource) =>
  useFilterSlice(source, CATALOG, productFilterActions.DEFAULT_REDUCER_NAME);

export type ProductFilters = ReturnType<typeof useProductFilters>;
