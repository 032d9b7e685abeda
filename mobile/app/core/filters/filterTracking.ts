import type { Middleware, UnknownAction } from 'redux';
import type { RootState } from '../store/state';
import { trackFilters } from './filterAnalytics';

/** Reports filter changes to the analytics, which keeps this out of the reducers. */
export const filterTracking: Middleware<object, RootState> = store => next => action => {
  const before = store.getState();
  const result = next(action);
  trackFilters(action as UnknownAction, before, store.getState());
  return result;
};
