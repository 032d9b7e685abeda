import { login, logUserOut } from '../core/actions/sessionActions';
import { client, forgetServerData } from '../core/data/client';
import { rootChanges } from '../core/data/connection';
import { ageOfLast, answerTo, OFFLINE } from '../core/data/testing';
import { appStore } from '../core/store/appStore';
import { pass, startFlow } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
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
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const itemsOnList = () =>
  getItemsOnList(client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList);
const idsOnList = () => itemsOnList().map(({ node }) => node.id);

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.clearAllMocks();
  startFlow(rootChanges).dispatch(login());
  setList(listed('1', '100'), listed('2', '200'), listed('3', '300'));
  appStore.dispatch(setCheckedOutSlItemIds({}));
});

afterEach(async () => {
  appStore.dispatch(logUserOut());
  await forgetServerData();
  await pass(60_000);
  jest.useRealTimers();
});

test('items that were ticked a moment ago are also bought, and leave the list at once', async () => {
  toggleItems(itemsOnList().slice(1));
  expect(await importFromList('8')).toBe(2);
  expect(buy.mock.calls).toMatchObject([
    [{ storeId: '8', slItemIds: ['2', '3'], skipTrip: false }],
  ]);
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

test('without a connection the trip ends at once, and later moves what was seen ticked then', async () => {
  tick.mockRejectedValueOnce(OFFLINE);
  toggleItems(itemsOnList().slice(0, 2));
  expect(await importFromList()).toBe(2);
  expect(idsOnList()).toEqual(['3']);
  await pass(2000);
  // A housemate ticks the third one, and has unticked the second one.
  const [first, second, third] = ['1', '2', '3'].map(id => listed(id, `${id}00`));
  setList(first, second, { node: { ...third.node, completed: true } });
  expect(idsOnList()).toEqual(['3']);
  expect(await importFromList()).toBe(1);
  expect(idsOnList()).toEqual([]);

  const message = 'Still on your list';
  const left = { id: '2', title: 'Milk', onTheList: true, completed: false };
  buy.mockResolvedValueOnce({
    createPurchasesFromShoppingList: { success: true, message, items: [left] },
  });
  await pass(10_000);
  expect(buy.mock.calls).toMatchObject([[{ slItemIds: ['3'] }], [{ slItemIds: ['1', '2'] }]]);
  expect(ageOfLast(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION)).toBeGreaterThanOrEqual(2);
  expect(idsOnList()).toEqual(['2']);
  expect(told.mock.calls).toEqual([[message]]);
});

test('if nothing is ticked, the back end isn’t asked to move what others have ticked', async () => {
  expect(await importFromList()).toBeUndefined();
  expect(buy).not.toHaveBeenCalled();
  expect(told).toHaveBeenCalledWith('These items are no longer on your list');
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
  expect(await importFromList()).toBe(isRefused ? undefined : 1);
  expect(buy.mock.calls).toMatchObject([[{ slItemIds: ['1'], skipTrip: true }]]);
  expect(told.mock.calls).toEqual(isRefused ? [['Not today']] : []);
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
  expect(complete.mock.calls).toMatchObject([
    [{ storeId: '8', slItemIds: ['1'], confirmed: true }],
  ]);
  expect(idsOnList()).toEqual(['2']);
});
