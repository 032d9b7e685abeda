import { useQuery } from '../data/read';
import { RECENT_RECIPE_FILTER_SEARCHES, RECENT_SEARCHES_QUERY } from './searchesCatalog';

/** The user's last searches of one type. */
export const useRecentSearches = (searchType: string) =>
  useQuery(RECENT_SEARCHES_QUERY, { variables: { searchType } });

/** The filters of the user's last recipe searches. */
export const useRecentRecipeFilters = () => useQuery(RECENT_RECIPE_FILTER_SEARCHES);
