import type { UnknownAction } from 'redux';
import { LIST_FILTERS } from '../actions/listFilters';
import { RANGES } from '../actions/rangeFilters';
import {
  ALLERGEN_FILTER_ADDED,
  ALLERGEN_FILTER_REMOVED,
  CLEAR_ALLERGEN_FILTERS,
  CLEAR_DIET_FILTERS,
  COOK_NOW_TOGGLED,
  DEFAULT_REDUCER_NAME,
  DIET_FILTER_ADDED,
  DIET_FILTER_REMOVED,
  DISABLE_SUBSTITUTES_TOGGLED,
  DISLIKED_INGREDIENTS_FILTER_ADDED,
  DISLIKED_INGREDIENTS_FILTER_REMOVED,
  FILTERS_RESET,
  SORT_BY_FILTER_CHANGED,
  VIDEO_FILTER_TOGGLED,
} from '../actions/recipeFilterActions';
import type { RecipeFilterState } from '../actions/recipeFilterState';
import { track } from '../analytics/track';
import { logError } from '../logging/log';
import { currentScreenName } from '../navigation/navigationState';
import { isLimited } from '../store/slices/recipeFilter';
import type { RootState } from '../store/state';

const RECIPE_FILTERS = ['recipeFilter', 'planRecipeFilter', 'collectionRecipeFilter'] as const;

const LOCATIONS: Readonly<Record<string, string>> = {
  RecipeSearchContainer: 'FILTER_BAR',
  RecipeCollectionContainer: 'FILTER_BAR',
  RecipeFilterContainer: 'FILTER_SCREEN',
};

const PREFERENCES = [
  [DIET_FILTER_ADDED, [DIET_FILTER_REMOVED, CLEAR_DIET_FILTERS], 'Diet', 'dietFilters'],
  [
    ALLERGEN_FILTER_ADDED,
    [ALLERGEN_FILTER_REMOVED, CLEAR_ALLERGEN_FILTERS],
    'Allergen',
    'allergenFilters',
  ],
  [
    DISLIKED_INGREDIENTS_FILTER_ADDED,
    [DISLIKED_INGREDIENTS_FILTER_REMOVED],
    'DislikedIngredients',
    'dislikedIngredientsFilters',
  ],
] as const;

type Switched = [name: string, enabled: boolean] | undefined;

/**
 * Returns the filter that the action switched on or off in one slice, with its name in the
 * analytics.
 */
function getSwitchedFilter(
  type: string,
  before: RecipeFilterState,
  after: RecipeFilterState,
  isMainSlice: boolean,
): Switched {
  // A slice's name may be appended to the action type.
  const is = (baseType: string) => type.includes(baseType);
  const toggled = (
    name: string,
    field: 'cookNowFilter' | 'videoFilter' | 'disableSubstitutes',
  ): Switched => (before[field] === after[field] ? undefined : [name, after[field] === true]);

  if (is(COOK_NOW_TOGGLED)) return toggled('CookNow', 'cookNowFilter');
  if (before.hash === after.hash) return undefined;
  if (is(VIDEO_FILTER_TOGGLED)) return toggled('VideoDirections', 'videoFilter');
  if (is(DISABLE_SUBSTITUTES_TOGGLED)) return toggled('DisableSubstitutes', 'disableSubstitutes');
  if (is(SORT_BY_FILTER_CHANGED)) return ['SortBy', after.sortBy !== null];
  for (const range of RANGES) {
    if (is(range.changed)) return [range.name, isLimited(after, range)];
  }
  for (const { added, removed, name } of Object.values(LIST_FILTERS)) {
    if (is(added) || is(removed)) return [name, is(added)];
  }
  if (!isMainSlice) return undefined;
  for (const [added, removed, name, field] of PREFERENCES) {
    const isMeant = is(added) || removed.some(is);
    if (isMeant && before[field].length !== after[field].length) return [name, is(added)];
  }
  return undefined;
}

/** Reports to the analytics which recipe filters an action switched. */
export function trackFilters(action: UnknownAction, before: RootState, after: RootState) {
  const { type, fromSaga } = action as { type: string; fromSaga?: boolean };
  if (fromSaga) return;
  try {
    if (type.includes(FILTERS_RESET)) {
      track('CLEAR_RECIPE_FILTERS');
      return;
    }
    for (const slice of RECIPE_FILTERS) {
      const switched = getSwitchedFilter(
        type,
        before[slice],
        after[slice],
        slice === DEFAULT_REDUCER_NAME,
      );
      if (!switched) continue;
      const [filter_name, enabled] = switched;
      const screen = currentScreenName();
      track(enabled ? 'ENABLE_RECIPE_FILTER' : 'DISABLE_RECIPE_FILTER', {
        filter_name,
        location: screen && LOCATIONS[screen],
      });
    }
  } catch (error) {
    logError(error);
  }
}
