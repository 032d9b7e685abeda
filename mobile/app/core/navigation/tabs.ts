import type { ScreenName } from './routeParams';

/** The tabs from left to right, each with the screen that it starts with. */
export const FIRST_SCREENS = {
  Plan: 'PlanContainer',
  Shop: 'ShoppingListContainer',
  Pantry: 'PurchaseSearchContainer',
  Cook: 'RecipeSearchContainer',
  Profile: 'SocialProfileContainer',
} as const satisfies Record<string, ScreenName>;

export type TabName = keyof typeof FIRST_SCREENS;

/** The first screens that only their own tab has. Other people's profiles open in every tab. */
export type TabRoot = Exclude<(typeof FIRST_SCREENS)[TabName], 'SocialProfileContainer'>;

/** They always show the tab bar, and going back ends there. */
export const TAB_ROOT_ROUTES = Object.values(FIRST_SCREENS).filter(
  (name): name is TabRoot => name !== 'SocialProfileContainer',
);

export const isTabRoot = (name?: string) => (TAB_ROOT_ROUTES as string[]).includes(name ?? '');
