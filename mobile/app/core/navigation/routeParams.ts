import type { RouteProp } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { ComponentType } from 'react';

// What the opening screen already knows about a record: the next screen shows it at once, and reads
// the rest by id.

export type HeldProduct = {
  id: string;
  productName?: string | null;
  brand?: string | null;
  largeImageFile?: string | null;
};

export type HeldRecipe = {
  id: string;
  title?: string | null;
  publisher?: string | null;
  imageFile?: string | null;
};

export type HeldStore = { id: string; name?: string | null; imageLink?: string | null };

/** The position of the pressed recipe card, from which the recipe screen grows. */
export type RecipeCardMeasures = {
  pageX: number;
  pageY: number;
  itemWidth: number;
  /** The height of the picture, without the text below it. */
  itemHeight: number;
  numberOfColumns?: number;
  listWidth?: number;
  /** Hides the card while its copy is animated. */
  setItemOpacity?: (opacity: number) => void;
  /** Whether the recipe screen opens by growing out of the card. */
  zoomInTransition?: boolean;
  /** Animates the list that contains the card. */
  list?: ListZoom;
};

/** On iPhones, animates a list of recipes behind the recipe that was opened from it. */
export type ListZoom = {
  zoomIn: (card: RecipeCardMeasures) => void;
  zoomOut: (card: RecipeCardMeasures) => void;
  /** Puts the list back in place without an animation. */
  rest: () => void;
  returnToPlace: () => void;
  setScale: (scale: number) => void;
  setX: (x: number) => void;
  slideTo: (x: number, durationMs: number) => Promise<void>;
};

type Nested = { screen?: string; params?: object; initial?: boolean } | undefined;

interface NavigatorParams {
  TabNavWithPlan: Nested;
  TabNav: Nested;
  Onboarding: Nested;
  Plan: Nested;
  Shop: Nested;
  Pantry: Nested;
  Cook: Nested;
  Profile: Nested;
}

/**
 * Every route with the `route.params` of its screen. Each feature adds its own in its `routes.ts`.
 */
export interface ScreenParams extends NavigatorParams {}

/** Parameters that the navigation itself reads, for any screen. */
export type ShellParams = {
  /** Hides the tab bar on this screen and on those above it; `false` shows it again. */
  hideTabNav?: boolean;
  ignoreHideTabs?: boolean;
  skipAnimation?: boolean;
  skipOpenAnimation?: boolean;
};

type WithShellParams<Params> = [Params] extends [undefined]
  ? ShellParams | undefined
  : Params extends object
    ? Params & ShellParams
    : Params;

export type RouteParams = {
  [Route in keyof ScreenParams]: WithShellParams<ScreenParams[Route]>;
};

export type RouteName = keyof RouteParams;

/** The routes that are screens, not navigators. */
export type ScreenName = Exclude<RouteName, keyof NavigatorParams>;

/**
 * The arguments of a call that opens `Route`. The parameters can be left out only if the screen
 * needs none.
 */
export type RouteArguments<Route extends RouteName> = undefined extends RouteParams[Route]
  ? [params?: RouteParams[Route]]
  : [params: RouteParams[Route]];

export type ScreenProps<Route extends RouteName> = {
  navigation: StackNavigationProp<RouteParams, Route>;
  route: RouteProp<RouteParams, Route>;
};

/** A feature's screens by route name. Each is loaded when it is first opened. */
export type ScreenTable = {
  [Route in RouteName]?: () => Promise<{ default: ComponentType<ScreenProps<Route>> }>;
};
