import {
  CommonActions,
  type NavigationAction,
  type NavigationContainerRef,
  StackActions,
} from '@react-navigation/native';
import type { RouteArguments, RouteName, RouteParams, ScreenName } from './routeParams';
import type { TabRoot } from './tabs';

export type Navigator = NavigationContainerRef<RouteParams>;

let navigator: Navigator | undefined;

const setNavigator = (mounted: Navigator | null | undefined) => {
  if (mounted) navigator = mounted;
};

const getNavigator = () => navigator;

const dispatch = (action?: NavigationAction) => {
  if (action && navigator?.isReady()) navigator.dispatch(action);
};

/** Opens the route, or goes back to it when it is open already. */
const navigate = <Route extends RouteName>(
  routeName: Route,
  ...[params]: RouteArguments<Route>
) => {
  if (routeName) dispatch(CommonActions.navigate(routeName, params));
};

/** Opens the route on top of the current stack, even if it is open already. */
const pushStack = <Route extends RouteName>(
  routeName: Route,
  ...[params]: RouteArguments<Route>
) => {
  if (routeName) dispatch(StackActions.push(routeName, params));
};

/** A screen with its parameters. */
export type OpenedScreen = { [Route in ScreenName]: [Route, ...RouteArguments<Route>] }[ScreenName];

/** Changes to the tab that starts with `tabRoot`, and shows there only that and these screens. */
const openAbove = (tabRoot: TabRoot, ...screens: OpenedScreen[]) => {
  navigate(tabRoot);
  for (const [name, params] of screens) dispatch(StackActions.push(name, params));
};

const goBack = () => {
  if (navigator?.canGoBack()) dispatch(CommonActions.goBack());
};

/** Closes everything that is open and opens this route, with `innerRouteName` inside it. */
const changeStack = <Inner extends RouteName>(
  routeName: RouteName,
  innerRouteName?: Inner,
  params?: RouteParams[Inner],
) => {
  const rootState = navigator?.isReady() ? navigator.getRootState() : undefined;
  if (!rootState) return;
  const inner = innerRouteName && { routes: [{ name: innerRouteName, params }] };
  dispatch({
    ...CommonActions.reset({ index: 0, routes: [{ name: routeName, state: inner }] }),
    target: rootState.key,
  });
};

/** Navigation for code outside screens, such as flows and modals. */
export const NavigationService = {
  setNavigator,
  getNavigator,
  navigate,
  pushStack,
  openAbove,
  goBack,
  changeStack,
  dispatch,
};

/**
 * Closes everything that is open and shows the tabs: at the pantry, or at the given tab or screen.
 */
export const navToTabs = <Route extends RouteName>(
  routeName?: Route,
  params?: RouteParams[Route],
) => changeStack('TabNavWithPlan', routeName, params);
