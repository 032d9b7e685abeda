import type {
  NavigationAction,
  ParamListBase,
  PartialState,
  Router,
  StackNavigationState,
  TabNavigationState,
} from '@react-navigation/native';
import { holdsRoute } from '../core/navigation/navigationState';
import type { RouteParams, ShellParams } from '../core/navigation/routeParams';
import { TAB_ROUTES, tabOfRoute } from './routeTables';

// Changes to the navigation package's behaviour. Navigators receive them as `UNSTABLE_router`.

type StackState = StackNavigationState<RouteParams>;
type Rules<Action extends NavigationAction> = Pick<Router<StackState, Action>, 'getStateForAction'>;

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
  if (!params) return former;
  const kept = Object.entries(former ?? {}).filter(([name]) => name in SHELL_PARAMS);
  return { ...Object.fromEntries(kept), ...params };
}

/**
 * Navigating to an open screen returns to it. Without new parameters, it keeps its own; otherwise the
 * new ones replace them, because they may be about another recipe or product. A screen that the user
 * has already left, for example while it waited for an answer, can't close the current one.
 */
export const returningRouter = <Action extends NavigationAction>(
  router: Router<StackState, Action>,
): Rules<Action> => ({
  getStateForAction: (state, action, options) => {
    const { type, source, payload } = action;
    if (LEAVING.includes(type) && source && !holdsRoute(state, source)) return state;
    if (type !== 'NAVIGATE') return router.getStateForAction(state, action, options);
    const { name, params } = payload as { name?: string; params?: object };
    const open = state.routes.findLast(route => route.name === name);
    const returning = { ...payload, pop: true, params: paramsAfter(open?.params, params) };
    return router.getStateForAction(state, { ...action, payload: returning }, options);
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

type TabState = TabNavigationState<ParamListBase>;

/** Returns the tab that the screen belongs to, with the screen opened above the tab's first one. */
const inItsTab = (route: PartialState<TabState>['routes'][number]) => {
  const tab = tabOfRoute(route.name);
  if (!tab || tab === route.name) return route;
  const [first] = TAB_ROUTES[tab];
  return {
    name: tab,
    state: { routes: first === route.name ? [route] : [{ name: first }, route] },
  };
};

/** Lets the tabs be opened at any screen that one of them contains, not only at a tab. */
export const screenOpeningRouter = <Action extends NavigationAction>(
  router: Router<TabState, Action>,
): Pick<Router<TabState, Action>, 'getRehydratedState'> => ({
  getRehydratedState: (state, options) =>
    router.getRehydratedState(
      state.stale === false ? state : { ...state, routes: state.routes.map(inItsTab) },
      options,
    ),
});
