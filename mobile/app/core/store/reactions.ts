import type { Middleware, UnknownAction } from 'redux';
import { trackFilters } from '../filters/filterAnalytics';
import type { RootState } from './state';

/** What the analytics hear about a change; the reducers stay free of it. */
export const reactions: Middleware<object, RootState> = store => next => action => {
  const before = store.getState();
  const result = next(action);
  trackFilters(action as UnknownAction, before, store.getState());
  return result;
};
