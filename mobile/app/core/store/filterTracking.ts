import type { Middleware, UnknownAction } from 'redux';
import { trackFilters } from '../filters/filterAnalytics';
import type { RootState } from './state';

/** Reports filter changes to the analytics, which keeps this out of the reducers. */
export const filterTracking: Middleware<object, RootState> = store => next => action => {
  const before = store.getState();
  const result = next(action);
  trackFilters(action as UnknownAction, before, store.getState());
  return result;
};
