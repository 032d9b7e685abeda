import { call, delay, put } from 'typed-redux-saga';
import { promptUpdatePantry } from '../../core/actions/pantryActions';
import { client } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import { waitToPrompt } from '../../core/session/waitToPrompt';
import { askWhetherCooked } from '../askWhetherCooked';
import { COOKED_RECIPE_QUERY } from '../catalog/cookedRecipesCatalog';

const COOKED_AFTER_S = 150;
/** The first screen comes to rest before a question covers it. */
const FIRST_SIGHT_MS = 1500;

const readUnconfirmed = () =>
  client.query({
    query: COOKED_RECIPE_QUERY,
    variables: { timeSpent: COOKED_AFTER_S, confirmed: false },
    fetchPolicy: 'network-only',
  });

/** A session starts with one question at most: about a recipe that was cooked, or about the pantry. */
export function* promptUnconfirmedCookedRecipe() {
  try {
    const { data } = yield* call(readUnconfirmed);
    const latest = data?.userCookedRecipes.edges[0]?.node;
    if (latest && !latest.prompted) {
      yield* delay(FIRST_SIGHT_MS);
      if (yield* waitToPrompt()) yield* put(askWhetherCooked(latest.recipe));
      return;
    }
  } catch (error) {
    logError(error);
  }
  yield* put(promptUpdatePantry());
}
