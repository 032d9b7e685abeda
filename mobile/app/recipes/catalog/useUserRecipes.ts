import { useEffect, useEffectEvent } from 'react';
import { LIST_FIELDS } from '../../core/actions/listFilters';
import {
  setFilteredRecipeCount,
  setFilteredRecipeCountForCollection,
} from '../../core/actions/recipeFilterActions';
import type { RecipeFilterState } from '../../core/actions/recipeFilterState';
import type { VariablesOf } from '../../core/data/graphql';
import { usePages } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { dispatchFetchRecentFilters } from '../../core/searches/dispatchFetchRecentFilters';
import { appStore } from '../../core/store/appStore';
import { LIMIT_FIELDS } from '../../core/store/slices/recipeFilter';
import { useRecipesOfNewCollection } from '../useRecipesOfNewCollection';
import { QUERY_USER_RECIPES, type UserRecipes } from './recipeListsCatalog';

type SearchVariables = Omit<VariablesOf<typeof QUERY_USER_RECIPES>, 'endCursor' | 'first'>;

type SameName = keyof SearchVariables & keyof RecipeSearch;

/** Each filter needs a variable in `QUERY_USER_RECIPES`. */
const FILTERS: readonly SameName[] = [...LIMIT_FIELDS, ...LIST_FIELDS];

/** The variables of the query that have the same names in the filter slices. */
const SAME_NAMES: readonly SameName[] = [
  ...FILTERS,
  'sortBy',
  'dietFilters',
  'dislikedIngredientsFilters',
  'videoFilter',
  'disableSubstitutes',
  'favoritesFilter',
  'createdImportedFilter',
  'searchType',
  'relatedRecipeId',
  'recipeCollectionId',
  'recipeCollections',
];

/** The filters of a slice, and the variables that a screen adds. */
export type RecipeSearch = Partial<
  Omit<RecipeFilterState, 'cookNowFilter'> &
    Pick<
      SearchVariables,
      | 'searchTerm'
      | 'cookNowFilter'
      | 'favoritesFilter'
      | 'createdImportedFilter'
      | 'searchType'
      | 'relatedRecipeId'
      | 'recipeCollectionId'
      | 'recipeCollections'
    >
>;

export const searchVariables = (search: RecipeSearch): SearchVariables => ({
  ...Object.fromEntries(SAME_NAMES.map(name => [name, search[name]])),
  searchTerm: search.searchTerm ?? '',
  allergyFilters: search.allergenFilters as string[] | undefined,
  cookNowFilter: search.cookNowFilter === null ? false : search.cookNowFilter,
});

type UserRecipesProps = RecipeSearch & {
  /** The filter slice in which the number of results is stored. */
  filterReducerName?: string;
  skipInitialUserRecipesFetch?: boolean;
};

function reportSearch(variables: SearchVariables, found: UserRecipes, slice?: string) {
  const { recipeCollectionId, recipeCollections } = variables;
  try {
    appStore.dispatch(
      recipeCollectionId || recipeCollections
        ? setFilteredRecipeCountForCollection(
            found.totalCount,
            recipeCollectionId || 'allRecipeCollections',
            slice,
          )
        : setFilteredRecipeCount(found.totalCount, slice),
    );
  } catch (error) {
    logError(error);
  }
}

/** Searches recipes. The previous results stay until the new ones have arrived. */
export function useUserRecipes({
  filterReducerName,
  skipInitialUserRecipesFetch,
  ...search
}: UserRecipesProps) {
  const variables = searchVariables(search);
  const ofNewCollection = useRecipesOfNewCollection(variables.recipeCollectionId);
  const query = usePages(QUERY_USER_RECIPES, variables, {
    // A text search always asks the back end, because recipes may have been added since the same
    // search was cached.
    fetchPolicy: variables.searchTerm ? 'network-only' : 'cache-first',
    skip: skipInitialUserRecipesFetch || !!ofNewCollection,
  });
  const found = ofNewCollection ?? query.data;

  const report = useEffectEvent(() => {
    if (!found || variables.relatedRecipeId) return;
    reportSearch(variables, found, filterReducerName);
    // A search without filters doesn't change the recent filters.
    if (search.filterCount !== 0) dispatchFetchRecentFilters({ userRecipes: found });
  });
  const answered = found && JSON.stringify([variables, found.totalCount]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: reports each answered search once
  useEffect(report, [answered]);

  return {
    ...query,
    userRecipes: found ?? query.previousData,
    /**
     * Whether `userRecipes` belongs to this search. Otherwise it contains earlier results, or
     * nothing.
     */
    isAnswered: !!found,
  };
}
