import {
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  type PartialState,
  type Router,
  type RouterConfigOptions,
  StackRouter,
  TabActions,
  type TabNavigationState,
  TabRouter,
} from '@react-navigation/native';
import { getTabNavName } from '../core/navigation/navigationState';
import { FIRST_SCREENS, isTabRoot, type TabName } from '../core/navigation/tabs';
import { limitedRouter, payloadOf, type Rules, returningRouter, type StackState } from './routers';
import { INITIAL_TAB, TAB_NAMES, tabRoutes } from './routeTables';

type TabState = TabNavigationState<ParamListBase>;

// These routers replace those of the tabs and of the stack around them, because a navigator only
// answers actions once it has been rendered. Until then, the one around it answers in its place. So
// a tab can be opened and a screen pushed there in the same moment.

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
      const jump = TabActions.jumpTo(tab.name) as never;
      const shown = router.getStateForAction(state, jump, options) as TabState;
      const routes = shown.routes.map(route =>
        route.key === tab.key ? { ...route, state: stack } : route,
      );
      return { ...shown, routes } as TabState;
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
): Rules<Action> => {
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
