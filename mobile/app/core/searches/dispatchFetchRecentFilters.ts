import { fetchRecentFilters } from '../actions/searchActions';
import { appStore } from '../store/appStore';

/** For recipe searches that were answered: the combination of filters is a recent one now. */
export const dispatchFetchRecentFilters = (answer: unknown) =>
  appStore.dispatch(fetchRecentFilters(answer));
