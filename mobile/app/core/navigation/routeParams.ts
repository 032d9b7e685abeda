import type { RouteProp } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { ComponentType } from 'react';

// Records as an opener holds them already: the screen shows them at once and reads the rest by id.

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

export type HeldCart = { id: string; store?: HeldStore | null };

/** Where the pressed recipe card stands, for the recipe screen's opening. */
export type RecipeCardMeasures = {
  pageX: number;
  pageY: number;
  itemWidth: number;
  /** The picture's, without the text under it. */
  itemHeight: number;
  numberOfColumns?: number;
  listWidth?: number;
  /** Hides the card while a copy of it moves. */
  setItemOpacity?: (opacity: number) => void;
  /** The card is growing into the recipe's screen. */
  zoomInTransition?: boolean;
  /** Moves the card's list behind that screen. */
  list?: ListZoom;
};

/** Moves a list of recipes behind the recipe that was opened from it, on iPhones. */
export type ListZoom = {
  zoomIn: (card: RecipeCardMeasures) => void;
  zoomOut: (card: RecipeCardMeasures) => void;
  /** Puts the list back into its place without an animation. */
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
 * Every route with what its screen reads from `route.params`. Each feature adds its own in its
 * `routes.ts`.
 */
export interface ScreenParams extends NavigatorParams {}

/** What the navigation itself reads, whatever the screen. */
export type ShellParams = {
  /** The tab bar hides for this screen and those above it (`false` shows it again). */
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

/** The routes that aren't navigators. */
export type ScreenName = Exclude<RouteName, keyof NavigatorParams>;

/** The parameters of a call that opens `Route`: left out only where the screen needs none. */
export type RouteArguments<Route extends RouteName> = undefined extends RouteParams[Route]
  ? [params?: RouteParams[Route]]
  : [params: RouteParams[Route]];

export type ScreenProps<Route extends RouteName> = {
  navigation: StackNavigationProp<RouteParams, Route>;
  route: RouteProp<RouteParams, Route>;
};

/** A feature's screens by route name, each loaded when it is first opened. */
export type ScreenTable = {
  [Route in RouteName]?: () => Promise<{ default: ComponentType<ScreenProps<Route>> }>;
};
