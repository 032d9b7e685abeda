import { FETCH_RECENT_FILTERS, OPTIMISTIC_ADD_RECENT_SEARCH } from './actionTypes';

export const fetchRecentFilters = (payload?: unknown) =>
  ({ type: FETCH_RECENT_FILTERS, payload }) as const;

export type RecentSearch = { searchType: string; query: string };

export const optimisticAddRecentSearch = (payload: RecentSearch) =>
  ({ type: OPTIMISTIC_ADD_RECENT_SEARCH, payload }) as const;
