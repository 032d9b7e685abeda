import type { Action } from 'redux';
import { all, call, debounce, put, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import { promptUpdatePantry } from '../../core/actions/pantryActions';
import { client } from '../../core/graphql/client';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { duringSession } from '../../core/session/duringSession';
import { refetchUserQuerySilent } from '../../core/user/currentUser';
import { USER_QUERY } from '../../core/user/userCatalog';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../pantry/catalog/ingredientsCatalog';
import { refetchPurchases } from '../../pantry/refetchPurchases';
import { dietPreferencesFlow } from './dietPreferenceFlows';
import { recipeOnListFlow } from './recipeOnListFlows';

const PAUSE_AFTER_CHANGES_MS = 3000;

const refreshMatches = () => refetchQuerySilent(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);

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
  // Users add several products in a row, so the matches are read after the last one.
  yield* debounce(PAUSE_AFTER_CHANGES_MS, changesMatches, refreshMatches);
  yield* put(promptUpdatePantry());
}

export function* rootRecipes() {
  yield* all([
    call(duringSession, recipeEventsFlow),
    call(duringSession, dietPreferencesFlow),
    call(duringSession, recipeOnListFlow),
  ]);
}
