import type { ScreenName } from '../core/navigation/routeParams';
import { FIRST_SCREENS, TAB_ROOT_ROUTES, type TabName } from '../core/navigation/tabs';
import { SCREENS } from './allScreens';

// These tables tell which screens each stack can open. A route name means the same screen in every
// stack (see `screensFor`). A stack starts with the first screen of its table, unless it names
// another.

export const AUTH_ROUTES = [
  'RegisterContainer',
  'LoginContainer',
  'ResetPasswordContainer',
  'SetNewPasswordContainer',
  'EnterPasswordResetCodeContainer',
] as const satisfies ScreenName[];

/** The screens that cover the tabs. */
const COVERING_ROUTES = [
  'RecipeFilterContainer',
  'ProductFilterContainer',
  'ReportContainer',
  'ReportDetailsContainer',
  'JoinHouseholdContainer',
  'OfflinePlayContainer',
  'SelectProductsContainer',
  'SelectDislikedIngredientsContainer',
  'SearchCoreIngredientsContainer',
  ...AUTH_ROUTES,
] as const satisfies ScreenName[];

/** The screens in which only new households are set up. */
const SET_UP_ROUTES = [
  'ChoosePathContainer',
  'FindStoresContainer',
  'ConfirmNotConnectStoreContainer',
  'StoreListOnboarding',
  'ChoosePantryPathContainer',
  'HowToConnectStoreOnboardingContainer',
  'BarcodeScannerOnboarding',
  'SelectProductsOnboarding',
  'SelectSpicesContainer',
] as const satisfies ScreenName[];

const PLACED: string[] = [
  'WelcomeContainer',
  'LoggedInScreen',
  ...TAB_ROOT_ROUTES,
  ...COVERING_ROUTES,
  ...SET_UP_ROUTES,
];

/**
 * All other screens open in the stack in which the user is, so that going back returns to where they
 * were.
 */
const ROUTES_EVERYWHERE = (Object.keys(SCREENS) as ScreenName[]).filter(
  name => !PLACED.includes(name),
);

export const INITIAL_TAB: TabName = 'Pantry';

export const TAB_NAMES = Object.keys(FIRST_SCREENS) as TabName[];

export const tabRoutes = (tab: TabName) => [...new Set([FIRST_SCREENS[tab], ...ROUTES_EVERYWHERE])];

export const ONBOARDING_ROUTES: ScreenName[] = [
  ...SET_UP_ROUTES,
  'JoinHouseholdContainer',
  ...ROUTES_EVERYWHERE,
];

export const ROOT_ROUTES: ScreenName[] = [...COVERING_ROUTES, ...ROUTES_EVERYWHERE];
