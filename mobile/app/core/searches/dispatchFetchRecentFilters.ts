import { fetchRecentFilters } from '../actions/searchActions';
import { appStore } from '../store/appStore';

/** Called with the answer to a recipe search, whose filters now count as a recent search. */
export const dispatchFetchRecentFilters = (answer: unknown) =>
  appStore.dispatch(fetchRecentFilters(answer));
