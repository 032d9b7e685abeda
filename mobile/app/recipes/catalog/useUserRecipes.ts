import { useEffect, useEffectEvent } from 'react';
import {
  setFilteredRecipeCount,
  setFilteredRecipeCountForCollection,
} from '../../core/actions/recipeFilterActions';
import type { VariablesOf } from '../../core/graphql/graphql';
import { readOn } from '../../core/graphql/readOn';
import { useQuery } from '../../core/graphql/useQuery';
import { logError } from '../../core/logging/log';
import { dispatchFetchRecentFilters } from '../../core/searches/dispatchFetchRecentFilters';
import { appStore } from '../../core/store/appStore';
import type { RecipeFilterState } from '../../core/store/slices/recipeFilter';
import { withHook } from '../../core/withHook';
import { QUERY_USER_RECIPES, type UserRecipes } from './recipeListsCatalog';

type SearchVariables = Omit<VariablesOf<typeof QUERY_USER_RECIPES>, 'endCursor' | 'first'>;

/** The variables that a filter slice or a screen knows by the same name. */
const SAME_NAMES = [
  'searchTerm',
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

const toVariables = ({ searchTerm = '', ...search }: RecipeSearch): SearchVariables => ({
  ...Object.fromEntries(SAME_NAMES.map(name => [name, { ...search, searchTerm }[name]])),
  searchTerm,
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
    dispatchFetchRecentFilters({ userRecipes: found });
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

/** The recipes that a search and its filters find. */
export function useUserRecipes({
  filterReducerName,
  skipInitialUserRecipesFetch,
  ...search
}: UserRecipesProps) {
  const variables = toVariables(search);
  const query = useQuery(QUERY_USER_RECIPES, {
    variables,
    // What is searched for may have been written since an earlier search for it.
    fetchPolicy: variables.searchTerm ? 'network-only' : 'cache-first',
    skip: skipInitialUserRecipesFetch,
  });
  const userRecipes = query.data?.userRecipes;

  const report = useEffectEvent(() => {
    if (userRecipes && !variables.relatedRecipeId) {
      reportSearch(variables, userRecipes, filterReducerName);
    }
  });
  const answered = userRecipes && JSON.stringify([variables, userRecipes.totalCount]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each answered search is reported once
  useEffect(report, [answered]);

  return { userRecipes, ...readOn(query, userRecipes) };
}

type SearchScreenProps = UserRecipesProps & { loading?: boolean; error?: unknown };

/** Beside a recipe, its related ones leave the screen's own `loading` and `error` alone. */
export const withUserRecipes = withHook((props: SearchScreenProps) => {
  const { loading, error, ...found } = useUserRecipes(props);
  if (props.skipInitialUserRecipesFetch) return {};
  return {
    ...found,
    ...(props.relatedRecipeId
      ? { loading: props.loading, error: props.error }
      : { loading, error }),
    loadingUserRecipes: loading,
    errorUserRecipes: error,
  };
});
