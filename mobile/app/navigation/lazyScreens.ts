import type { ComponentType } from 'react';
import { lazyComponent } from '../components/waiting/lazyComponent';
import type { ScreenName } from '../core/navigation/routeParams';
import { SCREENS } from './allScreens';
import { BackOrLogOut, GoBackButton } from './waysOut';

type Screen = ComponentType<object>;
type LazyScreen = ReturnType<typeof lazyComponent<object>>;

/**
 * These screens lead to the button that signs the user out. If one of them can't be loaded, the
 * button is shown in its place.
 */
const WAY_TO_LOG_OUT = [
  'SocialProfileContainer',
  'UserSettingsContainer',
  'AccountSettingsContainer',
];

/** The screens by route name. Each one is loaded when it is first rendered. */
export const LAZY_SCREENS = Object.fromEntries(
  Object.entries(SCREENS).map(([name, load]) => [
    name,
    lazyComponent(load as () => Promise<{ default: Screen }>, {
      Escape: WAY_TO_LOG_OUT.includes(name) ? BackOrLogOut : GoBackButton,
    }),
  ]),
) as Record<ScreenName, LazyScreen>;

export const loadScreens = (...names: ScreenName[]) =>
  Promise.all(names.map(name => LAZY_SCREENS[name].load()));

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
).map(name => LAZY_SCREENS[name].load);
