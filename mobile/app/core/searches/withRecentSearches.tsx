import type { VariablesOf } from '../graphql/graphql';
import { useQuery } from '../graphql/useQuery';
import { withHook } from '../withHook';
import { RECENT_RECIPE_FILTER_SEARCHES, RECENT_SEARCHES_QUERY } from './searchesCatalog';

const useRecentSearches = ({ searchType }: VariablesOf<typeof RECENT_SEARCHES_QUERY>) => ({
  recentSearchesQuery: useQuery(RECENT_SEARCHES_QUERY, { variables: { searchType } }),
});
export type WithRecentSearchesQuery = ReturnType<typeof useRecentSearches>;
export const withRecentSearchesQuery = withHook(useRecentSearches);

/** The filters of the user's last recipe searches. */
export const useRecentRecipeFilters = () => useQuery(RECENT_RECIPE_FILTER_SEARCHES);
