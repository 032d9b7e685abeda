import { createStackNavigator } from '@react-navigation/stack';
import type { ComponentType, ReactElement } from 'react';
import { accountScreens } from '../accounts/routes';
import { setBuiltScreens } from '../core/navigation/builtScreens';
import type { RouteName, RouteParams, ScreenTable } from '../core/navigation/routeParams';
import { pantryScreens } from '../pantry/routes';
import { productScreens } from '../products/routes';
import { ScreenTapCatcher } from './ScreenTapCatcher';
import { PlaceholderScreen } from './screens/PlaceholderScreen';

/** The screens by route name; a route that no feature has a screen for shows the placeholder. */
const screens: ScreenTable = {
  ...accountScreens,
  ...pantryScreens,
  ...productScreens,
  ReportContainer: () => require('./screens/ReportContainer').default,
  ReportDetailsContainer: () => require('./screens/ReportDetailsContainer').default,
  WebViewContainer: () => require('./screens/WebViewContainer').default,
};

setBuiltScreens(screens);

export const Stack = createStackNavigator<RouteParams>();

const loadScreen = (name: RouteName) =>
  (screens[name]?.() ?? PlaceholderScreen) as ComponentType<object>;

const drawScreen = ({ children }: { children: ReactElement }) => (
  <>
    {children}
    <ScreenTapCatcher />
  </>
);

export const screensFor = (names: RouteName[]) =>
  names.map(name => (
    <Stack.Screen
      getComponent={() => loadScreen(name)}
      key={name}
      layout={drawScreen}
      name={name}
    />
  ));
