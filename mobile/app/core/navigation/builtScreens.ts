import type { RouteName, ScreenTable } from './routeParams';

let builtScreens: ScreenTable = {};

export const setBuiltScreens = (screens: ScreenTable) => {
  builtScreens = screens;
};

/** Menus leave out what would lead to a placeholder. This can go when no route shows one any more. */
export const isBuilt = (route: RouteName) => route in builtScreens;
