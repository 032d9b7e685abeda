import type { NavigationState, PartialState } from '@react-navigation/native';
import { NavigationService } from './navigationService';
import type { ShellParams } from './routeParams';

export const getTabNavName = () => 'TabNavWithPlan' as const;
const TAB_NAVIGATORS: string[] = [getTabNavName(), 'TabNav'];

export type NavigationTree = NavigationState | PartialState<NavigationState>;
type OpenRoute = NavigationTree['routes'][number];

const activeIndex = (state: NavigationTree) => state.index ?? state.routes.length - 1;

/**
 * Returns all levels from the top to the innermost mounted navigator, each with its active route.
 */
const activeLevels = (top: NavigationTree | undefined) => {
  const levels: { state: NavigationTree; active: OpenRoute }[] = [];
  for (let state = top; state; ) {
    const active: OpenRoute = state.routes[activeIndex(state)];
    levels.push({ state, active });
    state = active.state;
  }
  return levels;
};

export const getTopState = () => NavigationService.getNavigator()?.getRootState();

/** Returns the innermost navigator that contains the route, if it is still open. */
export const navigatorOf = (
  state: NavigationTree | undefined,
  key: string,
): NavigationTree | undefined =>
  state?.routes.some(route => route.key === key)
    ? state
    : state?.routes.map(route => navigatorOf(route.state, key)).find(Boolean);

/** Whether a route is still open in this navigator or in one inside it. */
export const holdsRoute = (state: NavigationTree | undefined, key: string) =>
  navigatorOf(state, key) !== undefined;

/** Lets a screen check after a request whether the user has left it. */
export const isScreenOpen = ({ key }: { key: string }) => holdsRoute(getTopState(), key);

export const getCurrentRoute = (state?: NavigationTree) => activeLevels(state).at(-1)?.active;

export const getCurrentRouteName = (state?: NavigationTree) => getCurrentRoute(state)?.name;

export const getOpenRoute = () => getCurrentRoute(getTopState());

/** The screens of the stack that is on screen, the current one last. */
export const getScreensOnStack = () => activeLevels(getTopState()).at(-1)?.state.routes ?? [];

/** Undefined before the first screen is mounted. */
export const currentScreenName = () => getCurrentRouteName(getTopState());

export const getCurrentStackName = () => {
  const [top, inner] = activeLevels(getTopState());
  return inner?.active.key ?? top?.active.name ?? '';
};

/** How many screens lie under the current one; 0 on the first screen of a tab. */
export const getLevelsDeep = (state?: NavigationTree) =>
  activeLevels(state).reduce((depth, level, position, levels) => {
    const isTabs = TAB_NAVIGATORS.includes(levels[position - 1]?.active.name);
    return isTabs ? depth : depth + activeIndex(level.state);
  }, 0);

/** True even while other screens cover the tabs. */
export const areTabsOpen = () =>
  getTopState()?.routes.some(({ name }) => TAB_NAVIGATORS.includes(name)) === true;

export const isTabNav = () => activeLevels(getTopState())[0]?.active.name === getTabNavName();

export const isPlanning = () =>
  activeLevels(getTopState()).some(({ active }) => active.name === 'Plan');

/**
 * Whether an open screen has asked to hide the tab bar. The innermost and latest request counts.
 */
export const shouldHideTabs = (state?: NavigationTree) =>
  activeLevels(state)
    .flatMap((level): OpenRoute[] => level.state.routes)
    .map(route => route.params as ShellParams | undefined)
    .filter(params => !params?.ignoreHideTabs && typeof params?.hideTabNav === 'boolean')
    .at(-1)?.hideTabNav;
