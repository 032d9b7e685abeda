import type { ComponentType } from 'react';
import { loadLater } from '../components/common/loadLater';
import { setBuiltScreens } from '../core/navigation/builtScreens';
import type { RouteName } from '../core/navigation/routeParams';
import { SCREENS } from './allScreens';

type Screen = ComponentType<object>;
type LateScreen = ReturnType<typeof loadLater<object>>;

setBuiltScreens(SCREENS);

/** Each screen by its route, loaded when it is first drawn. */
export const LATE_SCREENS: { [Route in RouteName]?: LateScreen } = Object.fromEntries(
  Object.entries(SCREENS).map(([name, load]) => [
    name,
    loadLater(load as () => Promise<{ default: Screen }>),
  ]),
);

export const loadScreens = (...names: RouteName[]) =>
  Promise.all(names.map(name => LATE_SCREENS[name]?.load()));
