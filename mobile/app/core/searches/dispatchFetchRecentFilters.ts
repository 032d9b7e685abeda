import { fetchRecentFilters } from '../actions/searchActions';
import { appStore } from '../store/appStore';

/**
 * Called with the answer to a recipe search, because its filters now belong to the recent searches.
 */
export const dispatchFetchRecentFilters = (answer: unknown) =>
  appStore.dispatch(fetchRecentFilters(answer));
