import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type {
  NavigationAction,
  ParamListBase,
  PartialState,
  Router,
  TabNavigationState,
} from '@react-navigation/native';
import { CustomBottomTabBar } from './CustomBottomTabBar';
import { INITIAL_TAB, TAB_NAMES, TAB_ROUTES, type TabName, tabOfRoute } from './routeTables';
import { Stack, screensFor } from './screens';
import { customNavigationOptions, limitedRouter } from './stackOptions';

const screensOfTab = Object.fromEntries(
  TAB_NAMES.map(tab => [tab, screensFor(TAB_ROUTES[tab])]),
) as Record<TabName, ReturnType<typeof screensFor>>;

/** The stack of the tab that the route is named after. */
export function TabStack({ route }: { route: { name: string } }) {
  const tab = route.name as TabName;
  return (
    <Stack.Navigator
      initialRouteName={TAB_ROUTES[tab][0]}
      screenOptions={customNavigationOptions}
      UNSTABLE_router={limitedRouter}
    >
      {screensOfTab[tab]}
    </Stack.Navigator>
  );
}

type TabState = TabNavigationState<ParamListBase>;

/** The tab that a screen belongs to, with that screen open above the tab's first one. */
const inItsTab = (route: PartialState<TabState>['routes'][number]) => {
  const tab = tabOfRoute(route.name);
  if (!tab || tab === route.name) return route;
  const [first] = TAB_ROUTES[tab];
  return {
    name: tab,
    state: { routes: first === route.name ? [route] : [{ name: first }, route] },
  };
};

/** Lets the tabs be opened at any screen that one of them knows, not only at a tab. */
const screenOpeningRouter = <Action extends NavigationAction>(
  router: Router<TabState, Action>,
): Pick<Router<TabState, Action>, 'getRehydratedState'> => ({
  getRehydratedState: (state, options) =>
    router.getRehydratedState(
      state.stale === false ? state : { ...state, routes: state.routes.map(inItsTab) },
      options,
    ),
});

const Tab = createBottomTabNavigator();

const drawTabBar = (props: BottomTabBarProps) => <CustomBottomTabBar {...props} />;

/** All tabs, or under the route `TabNav` those without the plan. */
export function Tabs({ route }: { route: { name: string } }) {
  const tabs = route.name === 'TabNav' ? TAB_NAMES.filter(tab => tab !== 'Plan') : TAB_NAMES;
  return (
    <Tab.Navigator
      backBehavior="none"
      initialRouteName={INITIAL_TAB}
      screenOptions={{ headerShown: false }}
      tabBar={drawTabBar}
      UNSTABLE_router={screenOpeningRouter}
    >
      {tabs.map(tab => (
        <Tab.Screen component={TabStack} key={tab} name={tab} />
      ))}
    </Tab.Navigator>
  );
}
