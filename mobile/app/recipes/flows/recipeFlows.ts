import type { Action } from 'redux';
import { all, call, debounce, put, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_NEW_RECIPES } from '../../core/actions/actionTypes';
import { promptUpdatePantry } from '../../core/actions/pantryActions';
import { client } from '../../core/graphql/client';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { refetchShown } from '../../core/graphql/refetchShown';
import { duringSession } from '../../core/session/duringSession';
import { refetchUserQuerySilent } from '../../core/user/currentUser';
import { USER_QUERY } from '../../core/user/userCatalog';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../pantry/catalog/ingredientsCatalog';
import { PANTRY_HISTORY } from '../../pantry/catalog/purchasesCatalog';
import { refetchPantry, refetchPurchases } from '../../pantry/refetchPantry';
import { dietPreferencesFlow } from './dietPreferenceFlows';

const PAUSE_AFTER_CHANGES_MS = 3000;

/** Every product's screen that is open tells whether the product is in the pantry. */
const refreshOpenProducts = () =>
  refetchShown('householdPurchases', storedName => storedName.includes('product_Id'));

const refreshPantry = () =>
  Promise.all([
    refetchPantry(),
    // Tells the screen of a purchase, too, that somebody else has just used it up.
    refetchQuerySilent(PANTRY_HISTORY.query, PANTRY_HISTORY.variables),
    refreshOpenProducts(),
  ]);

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
  if (refresh_pantry) {
    yield* call(() => (purchase_ids ? refetchPurchases(purchase_ids) : refreshPantry()));
    return;
  }
  showRecalculation(!!payload.recalculating_recipes);
  if (!payload.recalculating_recipes) yield* call(refetchUserQuerySilent);
}

function* recipeEventsFlow() {
  yield* takeLatest(WEBSOCKET_EVENT_NEW_RECIPES, followMatchesTask);
  // Who fills the pantry adds one thing after the other, and looks at recipes later.
  yield* debounce(PAUSE_AFTER_CHANGES_MS, changesMatches, refreshMatches);
  yield* put(promptUpdatePantry());
}

export function* rootRecipes() {
  yield* all([call(duringSession, recipeEventsFlow), call(duringSession, dietPreferencesFlow)]);
}
