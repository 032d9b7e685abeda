import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';
import { isSameThing } from '../core/navigation/isSameThing';
import { holdsRoute } from '../core/navigation/navigationState';
import type { RouteParams, ShellParams } from '../core/navigation/routeParams';

// Changes to the navigation package's behaviour. Navigators receive them as `UNSTABLE_router`.

export type StackState = StackNavigationState<RouteParams>;
export type Rules<Action extends NavigationAction> = Pick<
  Router<StackState, Action>,
  'getStateForAction'
>;

const LEAVING = ['GO_BACK', 'POP', 'REPLACE'];

/** What the navigation itself reads. It holds for a screen until a later call says otherwise. */
const SHELL_PARAMS = {
  hideTabNav: true,
  ignoreHideTabs: true,
  skipAnimation: true,
  skipOpenAnimation: true,
} satisfies Record<keyof ShellParams, true>;

/** Returns the parameters with which an open screen is shown again. */
function paramsAfter(former: object | undefined, params: object | undefined) {
  if (!former) return params;
  const kept = Object.entries(former).filter(([name]) => name in SHELL_PARAMS);
  return { ...Object.fromEntries(kept), ...params };
}

export const payloadOf = ({ payload }: NavigationAction) =>
  (payload ?? {}) as { name?: string; params?: object };

/**
 * Navigating to an open screen returns to it, and to the first one if the stack starts with it. A
 * screen about another recipe or product opens above, so that going back returns to the former
 * one. A screen that the user has already left, for example while it waited for an answer, can't
 * close the current one.
 */
export const returningRouter = <Action extends NavigationAction>(
  router: Router<StackState, Action>,
): Rules<Action> => ({
  getStateForAction: (state, action, options) => {
    const { type, source } = action;
    if (LEAVING.includes(type) && source && !holdsRoute(state, source)) return state;
    if (type !== 'NAVIGATE') return router.getStateForAction(state, action, options);
    const { name, params } = payloadOf(action);
    const isOpen = (route: { name: string; params?: object }) =>
      route.name === name && isSameThing(route.params, params);
    const index = state.routes[0].name === name ? 0 : state.routes.findLastIndex(isOpen);
    if (index < 0) return router.getStateForAction(state, { ...action, type: 'PUSH' }, options);
    const open = state.routes[index];
    const shown = { ...open, params: paramsAfter(open.params, params) };
    return { ...state, index, routes: [...state.routes.slice(0, index), shown] };
  },
});

const MOST_SCREENS = 11;

/** Also removes the second-oldest screen when a stack has become too deep. */
export const limitedRouter = <Action extends NavigationAction>(
  router: Router<StackState, Action>,
): Rules<Action> => {
  const { getStateForAction } = returningRouter(router);
  return {
    getStateForAction: (state, action, options) => {
      const next = getStateForAction(state, action, options);
      if (!next?.index || next.index < MOST_SCREENS) return next;
      const routes = next.routes.filter((_, position) => position !== 1);
      return { ...next, routes, index: routes.length - 1 } as StackState;
    },
  };
};
