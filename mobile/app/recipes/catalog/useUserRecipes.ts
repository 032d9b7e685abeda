import { useEffect, useEffectEvent } from 'react';
import {
  setFilteredRecipeCount,
  setFilteredRecipeCountForCollection,
} from '../../core/actions/recipeFilterActions';
import type { VariablesOf } from '../../core/graphql/graphql';
import { usePages } from '../../core/graphql/usePages';
import { logError } from '../../core/logging/log';
import { dispatchFetchRecentFilters } from '../../core/searches/dispatchFetchRecentFilters';
import { appStore } from '../../core/store/appStore';
import type { RecipeFilterState } from '../../core/store/slices/recipeFilter';
import { QUERY_USER_RECIPES, type UserRecipes } from './recipeListsCatalog';

type SearchVariables = Omit<VariablesOf<typeof QUERY_USER_RECIPES>, 'endCursor' | 'first'>;

/** The variables that a filter slice or a screen knows by the same name. */
const SAME_NAMES = [
  'minTime',
  'maxTime',
  'minCalories',
  'maxCalories',
  'minIngredients',
  'maxIngredients',
  'minPrice',
  'maxPrice',
  'courseFilters',
  'cuisineFilters',
  'techniqueFilters',
  'sortBy',
  'ingredientFilters',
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
] as const;

/** A filter slice's fields, and what the screen asks for beside them. */
export type RecipeSearch = Partial<
  Omit<RecipeFilterState, 'cookNowFilter'> &
    Pick<
      SearchVariables,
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
  /** The slice that is told how many recipes were found. */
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

/** The recipes that a search and its filters find. Those of the last search stay until the next is answered. */
export function useUserRecipes({
  filterReducerName,
  skipInitialUserRecipesFetch,
  ...search
}: UserRecipesProps) {
  const variables = searchVariables(search);
  const query = usePages(QUERY_USER_RECIPES, variables, {
    // What is searched for may have been written since an earlier search for it.
    fetchPolicy: variables.searchTerm ? 'network-only' : 'cache-first',
    skip: skipInitialUserRecipesFetch,
  });
  const found = query.data;

  const report = useEffectEvent(() => {
    if (!found || variables.relatedRecipeId) return;
    reportSearch(variables, found, filterReducerName);
    // Without filters the search left the recent ones as they were.
    if (search.filterCount !== 0) dispatchFetchRecentFilters({ userRecipes: found });
  });
  const answered = found && JSON.stringify([variables, found.totalCount]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each answered search is reported once
  useEffect(report, [answered]);

  return {
    ...query,
    userRecipes: found ?? query.previousData,
    /** Whether the recipes belong to this search. If not, they are those of an earlier one, or missing. */
    isAnswered: !!found,
  };
}
