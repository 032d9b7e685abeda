import { client } from '../core/graphql/client';
import { answerTo, OFFLINE } from '../core/graphql/testing';
import { appStore } from '../core/store/appStore';
import { Refusal } from '../core/toast/failures';
import { SHOPPING_LIST_QUERY } from './catalog/shoppingListCatalog';
import {
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  COMPLETE_SHOPPING_TRIP_MUTATION,
  CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION,
} from './catalog/shoppingListChangesCatalog';
import { toggleItems } from './listActions';
import { getShoppingState, setCheckedOutSlItemIds } from './shoppingState';
import { listed, setList } from './testing';
import { completeTrip, getItemsOnList, importFromList } from './trip';

const tick = answerTo(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, {
  checkUncheckShoppingListItems: { success: true },
});
const buy = answerTo(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION, {
  createPurchasesFromShoppingList: { success: true },
});

const idsOnList = () =>
  getItemsOnList(client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList).map(
    ({ node }) => node.id,
  );

beforeEach(() => {
  jest.clearAllMocks();
  setList(listed('1', '100'), listed('2', '200'), listed('3', '300'));
  appStore.dispatch(setCheckedOutSlItemIds({}));
});

test('items that were ticked a moment ago are also bought, and leave the list at once', async () => {
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  toggleItems(getItemsOnList(list).slice(1));
  expect(await importFromList('8')).toBe(2);
  expect(buy).toHaveBeenCalledWith({ storeId: '8', slItemIds: ['2', '3'], skipTrip: false });
  expect(tick.mock.invocationCallOrder[0]).toBeLessThan(buy.mock.invocationCallOrder[0]);
  expect(idsOnList()).toEqual(['1']);
});

test('what several recipes need is counted once, as on the list', async () => {
  const group = { id: '9', quantityInGramsOrMl: 100, coreIngredient: { id: '9', name: 'eggs' } };
  const [one, other] = ['1', '2'].map(id => ({ node: { ...listed(id, id).node, group } }));
  setList(one, other);
  toggleItems([one, other]);
  expect(await importFromList()).toBe(1);
});

test.each([
  ['success', { success: true }, ['2', '3']],
  [
    'a housemate was faster',
    { success: false, message: 'The products are already in your pantry' },
    ['2', '3'],
  ],
  ['refused', { success: false, message: 'Not today' }, ['1', '2', '3']],
])('what came with a cart is bought once: %s', async (_, outcome, left) => {
  appStore.dispatch(setCheckedOutSlItemIds({ slItemIds: ['1'] }));
  buy.mockResolvedValueOnce({ createPurchasesFromShoppingList: outcome });
  const isRefused = left.includes('1');
  if (isRefused) await expect(importFromList()).rejects.toThrow(Refusal);
  else await importFromList();
  expect(buy).toHaveBeenCalledWith({ slItemIds: ['1'], skipTrip: true });
  expect(idsOnList()).toEqual(left);
  expect(getShoppingState(appStore.getState()).checkedOutSlItemIds).toEqual(
    isRefused ? ['1'] : null,
  );
});

test('a trip to a connected store ends with what came with the cart; other ticks stay', async () => {
  const complete = answerTo(COMPLETE_SHOPPING_TRIP_MUTATION, {
    completeShoppingTrip: { success: true },
  });
  setList(listed('1', '100'), { node: { ...listed('2', '200').node, completed: true } });
  appStore.dispatch(setCheckedOutSlItemIds({ slItemIds: ['1'] }));
  await completeTrip('8');
  expect(complete).toHaveBeenCalledWith({ storeId: '8', slItemIds: ['1'], confirmed: true });
  expect(idsOnList()).toEqual(['2']);
});

test('without a connection all items stay on the list', async () => {
  buy.mockRejectedValueOnce(OFFLINE);
  await expect(importFromList()).rejects.toThrow('Network request failed');
  expect(idsOnList()).toEqual(['1', '2', '3']);
});
