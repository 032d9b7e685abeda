import { fork, take } from 'typed-redux-saga';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../core/actions/actionTypes';
import {
  type RecipeRecord,
  SAVE_TRACKING_RECIPE,
  START_TRACKING_RECIPE,
  type saveTrackingRecipe,
  type startTrackingRecipe,
} from '../../core/actions/recipeActions';
import { track } from '../../core/analytics/track';
import { report } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { getOpenRoute } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { keepAwake } from '../../platform/screen/keepAwake';
import { appState, isAppInBg } from '../../platform/services/appState';
import { COOKED_RECIPE_MUTATION } from '../catalog/cookedRecipesCatalog';
import { type CookingTimes, createCookingTimes } from '../cookingTime';

/** Shorter visits aren't reported. Their seconds are added to those of the next visit. */
const LONGEST_GLANCE_S = 10;

/**
 * Reports the time to the back end, which concludes whether the recipe was cooked. If that fails,
 * the time is sent with the next report.
 */
async function saveCookedRecipeTime(recipe: RecipeRecord, times: CookingTimes) {
  const timeSpent = times.read(recipe.id);
  if (timeSpent <= LONGEST_GLANCE_S) return;
  times.add(recipe.id, -timeSpent);
  try {
    const cooked = { recipeId: recipe.id, confirmed: false, prompted: false, timeSpent };
    await report(COOKED_RECIPE_MUTATION, cooked);
    track('COOKED_RECIPE', {
      recipe_id: recipe.id,
      recipe_title: recipe.title,
      time_spent: timeSpent,
      confirmed: false,
      publisher: recipe.publisher,
    });
  } catch (error) {
    times.add(recipe.id, timeSpent);
    logError(error);
  }
}

type Tracked = ReturnType<typeof startTrackingRecipe | typeof saveTrackingRecipe> | ScreenChange;

/**
 * Measures how long a recipe's directions or web page are on screen, and keeps the display on
 * during that time.
 */
export function* cookingTimeFlow() {
  const times = createCookingTimes();
  /** The recipes whose directions are open, even if another screen covers them. */
  const openDirections = new Set<string>();
  const read = new Map<string, RecipeRecord>();
  let letSleep: (() => void) | undefined;

  const recipeOnScreen = () => {
    if (isAppInBg()) return;
    const { name, params } = getOpenRoute() ?? {};
    const recipeId = (params as { recipe?: { id: string } } | undefined)?.recipe?.id;
    if (!recipeId) return;
    const isCookedFrom = name === 'RecipeContainer' && openDirections.has(recipeId);
    return isCookedFrom || name === 'RecipeWebView' ? recipeId : undefined;
  };

  const measure = (recipeId?: string) => {
    times.count(recipeId);
    if (recipeId) letSleep ??= keepAwake('cooking');
    else {
      letSleep?.();
      letSleep = undefined;
    }
  };

  const stopListening = appState.onChange(state => {
    measure(recipeOnScreen());
    // Sends the times now, because the system may end an application in the background.
    if (state === 'background')
      for (const recipe of read.values()) saveCookedRecipeTime(recipe, times);
  });
  try {
    while (true) {
      const action = yield* take<Tracked>([
        START_TRACKING_RECIPE,
        SAVE_TRACKING_RECIPE,
        SCREEN_CHANGED,
        SCREEN_CHANGED_BACK,
      ]);
      if (action.type === START_TRACKING_RECIPE) {
        const { recipe } = action.payload;
        read.set(recipe.id, recipe);
        if (getOpenRoute()?.name !== 'RecipeWebView') openDirections.add(recipe.id);
      }
      if (action.type === SAVE_TRACKING_RECIPE) {
        const { recipe, stopTracking } = action.payload;
        if (stopTracking) openDirections.delete(recipe.id);
        yield* fork(saveCookedRecipeTime, recipe, times);
      }
      measure(recipeOnScreen());
    }
  } finally {
    stopListening();
    measure();
  }
}
