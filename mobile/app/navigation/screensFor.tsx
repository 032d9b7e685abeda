import { createStackNavigator } from '@react-navigation/stack';
import type { ReactElement } from 'react';
import { IsScreenInFront } from '../core/navigation/isScreenInFront';
import type { RouteParams, ScreenName } from '../core/navigation/routeParams';
import { LAZY_SCREENS } from './lazyScreens';
import { ScreenCovering } from './ScreenCovering';

export const Stack = createStackNavigator<RouteParams>();

type Screen = { children: ReactElement; navigation: { isFocused: () => boolean } };

const drawScreen = ({ children, navigation }: Screen) => (
  <IsScreenInFront value={navigation.isFocused}>
    {children}
    <ScreenCovering />
  </IsScreenInFront>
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
