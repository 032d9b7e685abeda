import type { RouteName } from './routeParams';

type Built = { [Route in RouteName]?: unknown };

let builtScreens: Built = {};

export const setBuiltScreens = (screens: Built) => {
  builtScreens = screens;
};

/** Menus leave out what would lead to a placeholder. This can go when no route shows one any more. */
export const isBuilt = (route: RouteName) => route in builtScreens;
