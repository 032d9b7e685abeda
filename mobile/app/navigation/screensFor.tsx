import { createStackNavigator } from '@react-navigation/stack';
import type { ComponentType, ReactElement } from 'react';
import type { RouteName, RouteParams } from '../core/navigation/routeParams';
import { LATE_SCREENS } from './lateScreens';
import { ScreenFocus } from './ScreenFocus';
import { ScreenTapCatcher } from './ScreenTapCatcher';
import { PlaceholderScreen } from './screens/PlaceholderScreen';

export const Stack = createStackNavigator<RouteParams>();

const drawScreen = ({ children }: { children: ReactElement }) => (
  <>
    {children}
    <ScreenTapCatcher />
    <ScreenFocus />
  </>
);

export const screensFor = (names: RouteName[]) =>
  names.map(name => (
    <Stack.Screen
      getComponent={() => LATE_SCREENS[name] ?? (PlaceholderScreen as ComponentType<object>)}
      key={name}
      layout={drawScreen}
      name={name}
    />
  ));
