import { LOGIN, LOGOUT } from '../../core/actions/actionTypes';
import { client } from '../../core/data/client';
import { receiveNews } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { pass, startFlow } from '../../core/store/testing';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import { rootBadges } from './badgeFlows';

test('badges know what there is after a sign-in without a connection, and after a move', async () => {
  jest.useFakeTimers();
  const list = answerTo(SHOPPING_LIST_QUERY, { shoppingList: { id: '1' } });
  answerTo(STORE_CONNECTIONS_QUERY);
  const knownId = () => client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList?.id;
  const store = startFlow(rootBadges);
  list.mockRejectedValueOnce(OFFLINE);
  store.dispatch({ type: LOGIN });
  await pass(60_000);
  expect(knownId()).toBe('1');

  list.mockResolvedValue({ shoppingList: { id: '2' } });
  receiveNews({ householdId: '1', changes: { list: 1 } });
  receiveNews({ householdId: '2', changes: { list: 2 } });
  await pass(60_000);
  expect(knownId()).toBe('2');
  store.dispatch({ type: LOGOUT });
  jest.useRealTimers();
});
