import {
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  type PartialState,
  type Router,
  type RouterConfigOptions,
  type StackNavigationState,
  StackRouter,
  TabActions,
  type TabNavigationState,
  TabRouter,
} from '@react-navigation/native';
import { isSameThing } from '../core/navigation/isSameThing';
import { getTabNavName, holdsRoute } from '../core/navigation/navigationState';
import type { RouteParams, ShellParams } from '../core/navigation/routeParams';
import { FIRST_SCREENS, isTabRoot, type TabName } from '../core/navigation/tabs';
import { INITIAL_TAB, TAB_NAMES, tabRoutes } from './routeTables';

// Changes to the navigation package's behaviour. Navigators receive them as `UNSTABLE_router`.

type StackState = StackNavigationState<RouteParams>;
type TabState = TabNavigationState<ParamListBase>;
type Rules<State extends NavigationState, Action extends NavigationAction> = Pick<
  Router<State, Action>,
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

const payloadOf = ({ payload }: NavigationAction) =>
  (payload ?? {}) as { name?: string; params?: object };

/**
 * Navigating to an open screen returns to it, and to the first one if the stack starts with it. A
 * screen about another recipe or product opens above, so that going back returns to the former one. A
 * screen that the user has already left, for example while it waited for an answer, can't close the
 * current one.
 */
export const returningRouter = <Action extends NavigationAction>(
  router: Router<StackState, Action>,
): Rules<StackState, Action> => ({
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
): Rules<StackState, Action> => {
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

// A navigator only answers actions once it has been rendered. Until then, the one around it answers
// in its place. So a tab can be opened and a screen pushed there in the same moment.

const OPENING = ['NAVIGATE', 'PUSH'];

const optionsFor = (routeNames: string[]): RouterConfigOptions => ({
  routeNames,
  routeParamList: {},
  routeGetIdList: {},
});

const stackRouter = StackRouter({}) as unknown as Router<StackState, NavigationAction>;
const tabStack = { ...stackRouter, ...limitedRouter(stackRouter) };

type TabRoute = { name: string; state?: NavigationState | PartialState<NavigationState> };

/** Returns the tab's stack after the action, or null if it doesn't have the screen. */
function openInStack(route: TabRoute, action: NavigationAction) {
  const tab = route.name as TabName;
  const options = optionsFor(tabRoutes(tab));
  const open = (route.state ?? { routes: [{ name: FIRST_SCREENS[tab] }] }) as StackState;
  return tabStack.getStateForAction(tabStack.getRehydratedState(open, options), action, options);
}

/** Returns the tab that the screen belongs to, with the screen opened above the tab's first one. */
const inItsTab = (route: PartialState<TabState>['routes'][number]) => {
  if (route.name in FIRST_SCREENS) return route;
  const tab = TAB_NAMES.find(name => FIRST_SCREENS[name] === route.name) ?? INITIAL_TAB;
  const first = FIRST_SCREENS[tab];
  return {
    name: tab,
    state: { routes: first === route.name ? [route] : [{ name: first }, route] },
  };
};

/**
 * Lets the tabs be opened at any screen, not only at a tab. A screen opens in the current tab, or
 * else in the tab that starts with it.
 */
export const tabsRouter = <Action extends NavigationAction>(
  router: Router<TabState, Action>,
): Pick<Router<TabState, Action>, 'getRehydratedState' | 'getStateForAction'> => ({
  getRehydratedState: (state, options) =>
    router.getRehydratedState(
      state.stale === false ? state : { ...state, routes: state.routes.map(inItsTab) },
      options,
    ),
  getStateForAction: (state, action, options) => {
    const next = router.getStateForAction(state, action, options);
    if (next || !OPENING.includes(action.type)) return next;
    const current = state.routes[state.index];
    const owner = state.routes.find(
      route => FIRST_SCREENS[route.name as TabName] === payloadOf(action).name,
    );
    for (const tab of owner ? [current, owner] : [current]) {
      const stack = openInStack(tab, action);
      if (!stack) continue;
      const shown = router.getStateForAction(state, TabActions.jumpTo(tab.name) as never, options);
      const routes = state.routes.map(route =>
        route === tab ? { ...route, state: stack } : route,
      );
      return { ...(shown as TabState), routes } as TabState;
    }
    return null;
  },
});

const tabRouter = TabRouter({ initialRouteName: INITIAL_TAB }) as Router<
  TabState,
  NavigationAction
>;
const tabs = { ...tabRouter, ...tabsRouter(tabRouter) };

/**
 * The first screens of the tabs can also be opened from a screen that covers the tabs. That closes
 * it.
 */
export const rootRouter = <Action extends NavigationAction>(
  router: Router<StackState, Action>,
): Rules<StackState, Action> => {
  const { getStateForAction } = returningRouter(router);
  return {
    getStateForAction: (state, action, options) => {
      const { name, params } = payloadOf(action);
      const index = state.routes.findLastIndex(route => route.name === getTabNavName());
      const isForTabs = index === state.index || isTabRoot(name);
      if (!name || !isForTabs || !OPENING.includes(action.type)) {
        return getStateForAction(state, action, options);
      }
      if (index < 0) {
        return { routes: [{ name: getTabNavName(), state: { routes: [{ name, params }] } }] };
      }
      const route = state.routes[index];
      const tabOptions = optionsFor(TAB_NAMES);
      const open = route.state
        ? tabs.getRehydratedState(route.state as TabState, tabOptions)
        : tabs.getInitialState(tabOptions);
      const opened = tabs.getStateForAction(open, action, tabOptions);
      if (!opened) return getStateForAction(state, action, options);
      const routes = [...state.routes.slice(0, index), { ...route, state: opened }];
      return { ...state, index, routes } as StackState;
    },
  };
};
