import type { Middleware, UnknownAction } from 'redux';
import { HIDE_CHECKED_SL_ITEMS } from '../actions/actionTypes';
import { trackFilters } from '../filters/filterAnalytics';
import { ToastService } from '../toast/toastService';
import type { RootState } from './state';

/** What the user and the analytics hear about a change; the reducers stay free of it. */
export const reactions: Middleware<object, RootState> = store => next => action => {
  const before = store.getState();
  const result = next(action);
  const after = store.getState();

  const { type } = action as UnknownAction;
  if (type === HIDE_CHECKED_SL_ITEMS) {
    const { hideChecked } = after.shopping;
    ToastService.showToastInModal(hideChecked ? 'Hiding checked items' : 'Showing checked items');
  }
  trackFilters(action as UnknownAction, before, after);
  return result;
};
