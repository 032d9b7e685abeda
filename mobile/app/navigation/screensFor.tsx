import { createStackNavigator } from '@react-navigation/stack';
import type { ReactElement } from 'react';
import type { RouteParams, ScreenName } from '../core/navigation/routeParams';
import { LAZY_SCREENS } from './lazyScreens';
import { ScreenCovering } from './ScreenCovering';

export const Stack = createStackNavigator<RouteParams>();

const drawScreen = ({ children }: { children: ReactElement }) => (
  <>
    {children}
    <ScreenCovering />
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
