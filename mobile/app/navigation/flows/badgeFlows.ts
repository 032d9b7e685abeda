import { eventChannel } from 'redux-saga';
import { call, delay, take } from 'typed-redux-saga';
import { householdChanged } from '../../core/data/connection';
import { readOnce } from '../../core/data/read';
import { FIRST_SIGHT_MS } from '../../core/session/waitToPrompt';
import { duringSession } from '../../core/store/duringSession';
import { RETRY_OFFLINE_MS } from '../../core/utils/delay';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';

const moves = () =>
  eventChannel<true>(emit => {
    const subscription = householdChanged.subscribe(() => emit(true));
    return () => subscription.unsubscribe();
  });

function* readWhatBadgesTell() {
  while (true) {
    try {
      yield* call(() =>
        Promise.all([readOnce(SHOPPING_LIST_QUERY), readOnce(STORE_CONNECTIONS_QUERY)]),
      );
      return;
    } catch {
      // Without a connection there are no badges yet.
      yield* delay(RETRY_OFFLINE_MS);
    }
  }
}

/**
 * The badges of the tabs and of the pantry tell what the device knows. After a sign-in, and after a
 * move to another household, that is nothing, so this reads it once the first screen has loaded.
 */
export function* rootBadges() {
  yield* duringSession(function* () {
    const moved = moves();
    try {
      while (true) {
        yield* delay(FIRST_SIGHT_MS);
        yield* readWhatBadgesTell();
        yield* take(moved);
      }
    } finally {
      moved.close();
    }
  });
}
