import type { Middleware, UnknownAction } from 'redux';
import { trackFilters } from '../filters/filterAnalytics';
import type { RootState } from './state';

/** Reports changes of filters to the analytics, so that the reducers needn't. */
export const filterTracking: Middleware<object, RootState> = store => next => action => {
  const before = store.getState();
  const result = next(action);
  trackFilters(action as UnknownAction, before, store.getState());
  return result;
};
