import type { ComponentType } from 'react';
import * as productFilterActions from '../actions/productFilterActions';
import { searchTermReset, searchTermSubmitted } from '../actions/productSearchActions';
import {
  filtersReset,
  filtersResetWithSearch,
  setLoadingFilteredResults,
  totalCountUpdated,
} from '../actions/recipeFilterActions';
import { type FilterSliceSource, useFilterSlice } from './filterSliceBinding';

const CATALOG = {
  ...productFilterActions,
  filtersReset,
  filtersResetWithSearch,
  setLoadingFilteredResults,
  totalCountUpdated,
  searchTermReset,
  searchTermSubmitted,
};

const useProductFilters = (source: FilterSliceSource) =>
  useFilterSlice(source, CATALOG, productFilterActions.DEFAULT_REDUCER_NAME);

export type WithProductFilters = ReturnType<typeof useProductFilters>;

/** Gives a screen the product filters that it works on, and the actions that change them. */
export function withProductFilters<Props extends WithProductFilters & FilterSliceSource>(
  Screen: ComponentType<Props>,
) {
  return function ProductFilters(props: Omit<Props, keyof WithProductFilters> & FilterSliceSource) {
    return <Screen {...(props as Props)} {...useProductFilters(props)} />;
  };
}
