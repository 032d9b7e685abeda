import { all, call, delay } from 'typed-redux-saga';
import { client } from '../../core/graphql/client';
import { isUpToDate } from '../../core/graphql/newestAnswers';
import { readOnce } from '../../core/graphql/read';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  QUERY_CORE_INGREDIENTS,
} from '../../products/catalog/ingredientsCatalog';
import { refreshHouseholdCoreIngredients } from '../../products/catalog/useIngredients';

// These requests wait until the first screens have loaded their data.
const MATCHES_DELAY_MS = 5500;
const INGREDIENTS_DELAY_MS = 6000;

function* refreshAllHouseholdCoreIngredientsFlow() {
  yield* delay(MATCHES_DELAY_MS);
  // The recipe screens may have loaded it already. `isUpToDate` expects the query in the
  // form in which the client sends it.
  const sent = client.documentTransform.transformDocument(
    HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  );
  if (isUpToDate(sent)) return;
  yield* call(refreshHouseholdCoreIngredients);
}

function* fetchAllIngredients() {
  yield* delay(INGREDIENTS_DELAY_MS);
  yield* call(() => readOnce(QUERY_CORE_INGREDIENTS).catch(logError));
}

/** A few seconds into each session, loads the data with which screens match ingredients. */
export function* rootHousehold() {
  yield* duringSession(function* () {
    yield* all([call(refreshAllHouseholdCoreIngredientsFlow), call(fetchAllIngredients)]);
  });
}
