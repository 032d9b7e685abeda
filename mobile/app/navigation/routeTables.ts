import type { ScreenName } from '../core/navigation/routeParams';
import { FIRST_SCREENS, TAB_ROOT_ROUTES, type TabName } from '../core/navigation/tabs';
import { SCREENS } from './allScreens';

// These tables tell which screens each stack can open. A route name means the same screen in every
// stack (see `screensFor`). A stack starts with the first screen of its table, unless it names
// another.

export const AUTH_ROUTES: ScreenName[] = [
  'RegisterContainer',
  'LoginContainer',
  'ResetPasswordContainer',
  'SetNewPasswordContainer',
  'EnterPasswordResetCodeContainer',
];

/** The screens that cover the tabs. */
const COVERING_ROUTES: ScreenName[] = [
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
];

/** The screens in which only new households are set up. */
const SET_UP_ROUTES: ScreenName[] = [
  'ChoosePathContainer',
  'FindStoresContainer',
  'ConfirmNotConnectStoreContainer',
  'StoreListOnboarding',
  'ChoosePantryPathContainer',
  'HowToConnectStoreOnboardingContainer',
  'BarcodeScannerOnboarding',
  'SelectProductsOnboarding',
  'SelectSpicesContainer',
];

const PLACED: ScreenName[] = [
  'WelcomeContainer',
  'LoggedInScreen',
  ...TAB_ROOT_ROUTES,
  ...COVERING_ROUTES,
  ...SET_UP_ROUTES,
];

/**
 * All other screens open in whatever stack the user is in, so that going back returns to where they
 * were. A new screen is one of them by itself.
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

export const ROOT_ROUTES = [...COVERING_ROUTES, ...ROUTES_EVERYWHERE];
