import { all, call, put, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import { promptUpdatePantry } from '../../core/actions/pantryActions';
import { client } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import { USER_QUERY } from '../../core/user/userCatalog';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../pantry/catalog/ingredientsCatalog';
import { PANTRY_HISTORY, PANTRY_OVERVIEW } from '../../pantry/catalog/purchasesCatalog';
import { dietPreferencesFlow } from './dietPreferenceFlows';

const fetchPolicy = 'network-only';

const refreshPantry = () =>
  Promise.all([
    client.query({ ...PANTRY_OVERVIEW, fetchPolicy }),
    client.query({ query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY, fetchPolicy }),
    // Tells the screen of a purchase, too, that somebody else has just used it up.
    client.query({ ...PANTRY_HISTORY, fetchPolicy }),
  ]);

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

function* followMatchesTask({ payload }: WebsocketEvent<'new_recipes'>) {
  try {
    if (payload.refresh_pantry) {
      yield* call(refreshPantry);
      return;
    }
    showRecalculation(!!payload.recalculating_recipes);
    if (!payload.recalculating_recipes) {
      yield* call(() => client.query({ query: USER_QUERY, fetchPolicy }));
    }
  } catch (error) {
    logError(error);
  }
}

function* recipeEventsFlow() {
  yield* takeLatest(WEBSOCKET_EVENT_NEW_RECIPES, followMatchesTask);
  yield* put(promptUpdatePantry());
}

export function* rootRecipes() {
  yield* all([call(duringSession, recipeEventsFlow), call(duringSession, dietPreferencesFlow)]);
}
