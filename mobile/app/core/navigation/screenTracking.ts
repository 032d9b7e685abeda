import type { NavigationAction } from '@react-navigation/native';
import type { Dispatch } from 'redux';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../actions/actionTypes';
import { track } from '../analytics/track';
import { getCurrentRoute, type NavigationTree } from './navigationState';

export type OnNavigationStateChange = (
  previous: NavigationTree | undefined,
  current: NavigationTree | undefined,
  action: NavigationAction | undefined,
) => void;

export type ScreenChange = {
  type: typeof SCREEN_CHANGED | typeof SCREEN_CHANGED_BACK;
  payload: { screenName?: string; params?: object };
};

const BACK_ACTIONS = ['GO_BACK', 'POP'];

type Nested = { screen?: string; params?: object };

/** Returns the parameters of the innermost screen, even when the action names a tab first. */
const paramsOf = (action: NavigationAction | undefined) => {
  let params = (action?.payload as Nested | undefined)?.params as Nested | undefined;
  while (params?.screen) params = params.params as Nested | undefined;
  return params;
};

/** Tells flows and analytics when another screen is shown. */
export const navigationMiddleware =
  (store: { dispatch: Dispatch }): OnNavigationStateChange =>
  (previous, current, action) => {
    const from = getCurrentRoute(previous);
    const to = getCurrentRoute(current);
    if (from?.key === to?.key) return;

    const isBack = action !== undefined && BACK_ACTIONS.includes(action.type);
    store.dispatch<ScreenChange>({
      type: isBack ? SCREEN_CHANGED_BACK : SCREEN_CHANGED,
      payload: { screenName: to?.name, params: isBack ? undefined : paramsOf(action) },
    });

    track('VIEW_SCREEN', { screen_name: to?.name });
    if (to?.name === 'ProductContainer') {
      track('VIEW_PRODUCT_DETAILS', { came_from: from?.name });
    }
  };
