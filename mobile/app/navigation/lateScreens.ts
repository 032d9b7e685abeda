import type { ComponentType } from 'react';
import { LogOutButton } from '../accounts/components/LogOutButton';
import { loadLater } from '../components/waiting/loadLater';
import type { ScreenName } from '../core/navigation/routeParams';
import { SCREENS } from './allScreens';

type Screen = ComponentType<object>;
type LateScreen = ReturnType<typeof loadLater<object>>;

/** Whoever can't load these can log out nevertheless. */
const WAY_TO_LOG_OUT = [
  'SocialProfileContainer',
  'UserSettingsContainer',
  'AccountSettingsContainer',
];

/** The screens by route name. Each one is loaded when it is first rendered. */
export const LATE_SCREENS = Object.fromEntries(
  Object.entries(SCREENS).map(([name, load]) => [
    name,
    loadLater(load as () => Promise<{ default: Screen }>, {
      Escape: WAY_TO_LOG_OUT.includes(name) ? LogOutButton : undefined,
    }),
  ]),
) as Record<ScreenName, LateScreen>;

export const loadScreens = (...names: ScreenName[]) =>
  Promise.all(names.map(name => LATE_SCREENS[name].load()));

/** What people open most often. These load before all other screens. */
export const USUAL_SCREENS = (
  [
    'ShoppingListContainer',
    'RecipeSearchContainer',
    'RecipeContainer',
    'PlanContainer',
    'SearchNewItemsContainer',
    'ProductContainer',
    'SocialProfileContainer',
  ] as const
).map(name => LATE_SCREENS[name].load);
