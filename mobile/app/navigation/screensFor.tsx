import { createStackNavigator } from '@react-navigation/stack';
import type { ComponentType, ReactElement } from 'react';
import { loadLater } from '../components/common/loadLater';
import { setBuiltScreens } from '../core/navigation/builtScreens';
import type { RouteName, RouteParams } from '../core/navigation/routeParams';
import { SCREENS } from './allScreens';
import { ScreenTapCatcher } from './ScreenTapCatcher';
import { PlaceholderScreen } from './screens/PlaceholderScreen';

setBuiltScreens(SCREENS);

type Screen = ComponentType<object>;

const components = Object.fromEntries(
  Object.entries(SCREENS).map(([name, load]) => [
    name,
    loadLater(load as () => Promise<{ default: Screen }>),
  ]),
);

export const Stack = createStackNavigator<RouteParams>();

const drawScreen = ({ children }: { children: ReactElement }) => (
  <>
    {children}
    <ScreenTapCatcher />
  </>
);

export const screensFor = (names: RouteName[]) =>
  names.map(name => (
    <Stack.Screen
      getComponent={() => components[name] ?? (PlaceholderScreen as Screen)}
      key={name}
      layout={drawScreen}
      name={name}
    />
  ));
