import { createStackNavigator } from '@react-navigation/stack';
import type { ReactElement } from 'react';
import type { RouteParams, ScreenName } from '../core/navigation/routeParams';
import { LAZY_SCREENS } from './lazyScreens';
import { ScreenFocus } from './ScreenFocus';
import { ScreenTapCatcher } from './ScreenTapCatcher';

export const Stack = createStackNavigator<RouteParams>();

const drawScreen = ({ children }: { children: ReactElement }) => (
  <>
    {children}
    <ScreenTapCatcher />
    <ScreenFocus />
  </>
);

export const screensFor = (names: ScreenName[]) =>
  names.map(name => (
    <Stack.Screen
      getComponent={() => LAZY_SCREENS[name]}
      key={name}
      layout={drawScreen}
      name={name}
    />
  ));
