import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ComponentProps } from 'react';
import { UnitsOnScreen } from '../core/amounts/unitsOnScreen';
import { FIRST_SCREENS, type TabName } from '../core/navigation/tabs';
import { SkipLink } from '../platform/keysAndFocus/SkipLink';
import { CustomBottomTabBar, TAB_BAR } from './CustomBottomTabBar';
import { limitedRouter } from './routers';
import { INITIAL_TAB, TAB_NAMES, tabRoutes } from './routeTables';
import { SlidingScreens } from './SlidingScreens';
import { Stack, screensFor } from './screensFor';
import { customNavigationOptions } from './stackOptions';
import { tabsRouter } from './tabsRouter';

const screensOfTab = Object.fromEntries(
  TAB_NAMES.map(tab => [tab, screensFor(tabRoutes(tab))]),
) as Record<TabName, ReturnType<typeof screensFor>>;

const drawScreens = ({ state, children }: ComponentProps<typeof SlidingScreens>) => (
  <SlidingScreens state={state}>{children}</SlidingScreens>
);

/** The screens of one tab. The route's name tells which tab. */
export function TabStack({ route }: { route: { name: string } }) {
  const tab = route.name as TabName;
  return (
    <Stack.Navigator
      initialRouteName={FIRST_SCREENS[tab]}
      layout={drawScreens}
      screenOptions={customNavigationOptions}
      UNSTABLE_router={limitedRouter}
    >
      {screensOfTab[tab]}
    </Stack.Navigator>
  );
}

const Tab = createBottomTabNavigator();

const drawTabBar = (props: BottomTabBarProps) => <CustomBottomTabBar {...props} />;

/** All tabs. Under the route name `TabNav`, the plan's tab is missing. */
export function Tabs({ route }: { route: { name: string } }) {
  const tabs = route.name === 'TabNav' ? TAB_NAMES.filter(tab => tab !== 'Plan') : TAB_NAMES;
  return (
    <UnitsOnScreen>
      <SkipLink text="Skip to the tabs" toTabsOf={TAB_BAR} />
      <Tab.Navigator
        backBehavior="none"
        initialRouteName={INITIAL_TAB}
        screenOptions={{ headerShown: false }}
        tabBar={drawTabBar}
        UNSTABLE_router={tabsRouter}
      >
        {tabs.map(tab => (
          <Tab.Screen component={TabStack} key={tab} name={tab} />
        ))}
      </Tab.Navigator>
    </UnitsOnScreen>
  );
}
