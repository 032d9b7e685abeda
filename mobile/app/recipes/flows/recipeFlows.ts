import type { Action } from 'redux';
import { all, call, debounce, delay, put, select, takeEvery, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import {
  APPLY_RECIPE_FILTERS_FROM_FILTER_REDUCER,
  applyRecipeFilters,
  type applyRecipeFiltersFromFilterReducer,
} from '../../core/actions/recipeFilterActions';
import { client } from '../../core/data/client';
import { readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/store/duringSession';
import type { RootState } from '../../core/store/state';
import { knownUser, refetchUserQuerySilent } from '../../core/user/currentUser';
import { USER_QUERY } from '../../core/user/userCatalog';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { refetchPurchases } from '../../pantry/refetchPurchases';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/useIngredients';
import { QUERY_USER_RECIPES } from '../catalog/recipeListsCatalog';
import { searchVariables } from '../catalog/useUserRecipes';
import { cookingTimeFlow } from './cookingTimeFlow';
import { dietPreferencesFlow } from './dietPreferenceFlows';
import { recipeImportsFlow } from './importFlows';
import { recipeOnListFlow } from './recipeOnListFlows';
import { substitutesFlow } from './substitutesFlows';

const PAUSE_AFTER_CHANGES_MS = 3000;
// Waits until the first screen has loaded its data.
const FIRST_RECIPES_DELAY_MS = 4000;

type RecipesEvent = WebsocketEvent<'new_recipes'>;

const changesMatches = (action: Action) =>
  action.type === WEBSOCKET_EVENT_NEW_RECIPES && !(action as RecipesEvent).payload.purchase_ids;

function showRecalculation(recalculatingRecipes: boolean) {
  client.cache.updateQuery(
    { query: USER_QUERY },
    known =>
      known?.me?.household && {
        ...known,
        me: { ...known.me, household: { ...known.me.household, recalculatingRecipes } },
      },
  );
}

function* followMatchesTask({ payload }: RecipesEvent) {
  const { refresh_pantry, purchase_ids } = payload;
  if (purchase_ids) yield* call(refetchPurchases, purchase_ids);
  if (refresh_pantry) return;
  showRecalculation(!!payload.recalculating_recipes);
  if (!payload.recalculating_recipes) yield* call(refetchUserQuerySilent);
}

function* recipeEventsFlow() {
  yield* takeLatest(WEBSOCKET_EVENT_NEW_RECIPES, followMatchesTask);
  // Users often add several products in a row, so this waits until they pause.
  yield* debounce(PAUSE_AFTER_CHANGES_MS, changesMatches, refreshHouseholdCoreIngredients);
}

function* adoptFiltersTask({
  payload: { filterReducerName },
}: ReturnType<typeof applyRecipeFiltersFromFilterReducer>) {
  const filters = yield* select(
    (state: RootState) => state[filterReducerName as 'collectionRecipeFilter'],
  );
  if (filters) yield* put(applyRecipeFilters(filters, 'recipeFilter'));
}

/** Keeps a collection's filters when the user goes on to search all recipes. */
function* adoptFiltersFlow() {
  yield* takeEvery(APPLY_RECIPE_FILTERS_FROM_FILTER_REDUCER, adoptFiltersTask);
}

/** Loads the first recipes in advance, so that the recipes tab shows them at once. */
function* fetchFirstRecipesFlow() {
  yield* delay(FIRST_RECIPES_DELAY_MS);
  // The recipes are sorted by what is in the pantry, which new users are still filling.
  if (!knownUser()?.household?.coreIngredientCount) return;
  const filters = yield* select(({ recipeFilter }: RootState) => recipeFilter);
  const variables = searchVariables({ ...filters, searchType: 'RECIPE' });
  yield* call(() => readOnce(QUERY_USER_RECIPES, variables).catch(logError));
}

export function* rootRecipes() {
  yield* all([
    call(duringSession, fetchFirstRecipesFlow),
    call(duringSession, recipeEventsFlow),
    call(duringSession, cookingTimeFlow),
    call(duringSession, dietPreferencesFlow),
    call(duringSession, recipeOnListFlow),
    call(duringSession, recipeImportsFlow),
    call(duringSession, substitutesFlow),
    call(duringSession, adoptFiltersFlow),
  ]);
}
