import { CombinedGraphQLErrors } from '@apollo/client';
import { ANSWERS } from 'backend/schema/answers';
import { LOGIN, STORED_FIELDS_READ } from '../../core/actions/actionTypes';
import { logUserOut } from '../../core/actions/sessionActions';
import { change } from '../../core/data/change';
import { client } from '../../core/data/client';
import { rootChanges } from '../../core/data/connection';
import { graphql } from '../../core/data/graphql';
import { areChangesWaiting } from '../../core/data/inside/changes/unsentChanges';
import { ageOfLast, answerTo, OFFLINE } from '../../core/data/testing';
import { unsentChanges } from '../../core/data/unsent';
import { appStore } from '../../core/store/appStore';
import { pass, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { ALL_PRODUCT_CATEGORIES_QUERY } from '../../products/catalog/productsCatalog';
import { SHOPPING_LIST_QUERY, UNITS_QUERY } from '../catalog/shoppingListCatalog';
import {
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../catalog/shoppingListChangesCatalog';
import {
  addToListNow,
  addToListUnlessUndone,
  removeItems,
  removeRecipe,
  toggleItems,
} from '../listActions';
import { listed, setList } from '../testing';
import { LIST_CHANGE } from './listChange';

const milk = listed('7', '70');
const eggs = listed('8', '80');

const isWaiting = (id: string) =>
  areChangesWaiting() && unsentChanges(LIST_CHANGE).some(({ itemIds }) => itemIds.includes(id));

/** Returns each item as it is shown: "Milk", "Milk ✓", and with "…" while its change waits. */
const shown = () =>
  client
    .readQuery({ query: SHOPPING_LIST_QUERY })
    ?.shoppingList?.shoppinglistitemSet.edges.map(({ node }) =>
      [node.title, node.completed && '✓', isWaiting(node.id) && '…'].filter(Boolean).join(' '),
    );

const success = { success: true };
const tick = answerTo(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, {
  checkUncheckShoppingListItems: success,
});
const add = answerTo(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, {
  addManualStringShoppingListItem: { success: true, itemIds: ['9'] },
});
const remove = answerTo(DELETE_SHOPPING_LIST_ITEMS_MUTATION, { deleteShoppingListItems: success });
const edit = answerTo(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, { updateShoppingListItems: success });

const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const toldOffline = jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
const offered = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();

const fault = new CombinedGraphQLErrors({ errors: [{ message: 'Unexpected error.' }] });
const refusal = new CombinedGraphQLErrors({
  errors: [{ message: 'Not today', extensions: { code: 'BAD_REQUEST' } }],
});

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.clearAllMocks();
  startFlow(rootChanges).dispatch({ type: LOGIN });
  setList({ node: { ...milk.node, title: 'Milk' } }, { node: { ...eggs.node, title: 'Eggs' } });
});

afterEach(async () => {
  appStore.dispatch(logUserOut());
  await pass(60_000);
});

test('changes without a connection show at once, and are sent in order later', async () => {
  tick.mockRejectedValueOnce(OFFLINE);
  toggleItems([milk]);
  await pass(0);
  addToListUnlessUndone('candles');
  const edited = { kind: 'edit', itemIds: ['8'], edit: { title: 'Brown eggs' } } as const;
  change(LIST_CHANGE, edited, { undo: 'Updated' });
  expect(shown()).toEqual(['candles …', 'Milk ✓ …', 'Brown eggs …']);
  // The list is read again while the changes aren't saved yet, so the answer doesn't contain them.
  setList(milk, eggs);
  expect(shown()).toEqual(['candles …', 'Milk ✓ …', 'Brown eggs …']);
  expect(toldOffline).toHaveBeenCalledTimes(1);

  await pass(10_000);
  expect(tick).toHaveBeenCalledTimes(2);
  expect(tick.mock.lastCall?.[0]).toMatchObject({ itemIds: ['7'], checked: true });
  expect(ageOfLast(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION)).toBeGreaterThanOrEqual(3);
  expect(add.mock.lastCall?.[0]).toMatchObject({ manualString: 'candles' });
  expect(edit.mock.lastCall?.[0]).toMatchObject({ itemIds: ['8'], title: 'Brown eggs' });
  expect(shown()).toEqual(['candles', 'Milk ✓', 'Brown eggs']);
});

test('new items are sent in their order, so that they keep their places', async () => {
  const { promise, resolve } = Promise.withResolvers<never>();
  add.mockReturnValueOnce(promise);
  addToListNow('candles', 'SHOP');
  addToListNow('matches', 'SHOP');
  await pass(0);
  toggleItems([milk]);
  await pass(0);
  expect(add).toHaveBeenCalledTimes(1);
  expect(tick).toHaveBeenCalledTimes(1);
  resolve({ addManualStringShoppingListItem: { success: true, itemIds: ['9'] } } as never);
  await pass(0);
  expect(add.mock.lastCall?.[0]).toMatchObject({ manualString: 'matches' });
});

test('a new item stands there once, although the list is read before its answer arrives', async () => {
  const { promise, resolve } = Promise.withResolvers<never>();
  add.mockReturnValueOnce(promise);
  addToListNow('candles', 'SHOP');
  await pass(0);
  const { temporaryId } = add.mock.lastCall?.[0] ?? {};
  const candles = { node: { ...listed('9', '90').node, title: 'Candles', temporaryId } };
  setList(candles as typeof milk, milk);
  expect(shown()).toEqual(['Candles', 'Milk']);
  resolve({ addManualStringShoppingListItem: { success: true, itemIds: ['9'] } } as never);
  await pass(0);
  expect(shown()).toEqual(['Candles', 'Milk']);
});

test('taking back an addition deletes all that it has created, and nothing else', async () => {
  add.mockResolvedValueOnce({
    addManualStringShoppingListItem: { success: true, itemIds: ['9', '8'], createdIds: ['9'] },
  });
  const added = await addToListNow('candles, eggs', 'SHOP');
  expect(await added?.takeBack()).toBe(true);
  expect(remove.mock.calls).toMatchObject([[{ itemIds: ['9'] }]]);
});

test('a tick tells how much the user saw on the list', async () => {
  toggleItems([milk]);
  toggleItems([eggs]);
  await pass(10);
  expect(tick.mock.lastCall?.[0].seenAmounts).toEqual([
    { itemId: '7', quantity: 1 },
    { itemId: '8', quantity: 1 },
  ]);
});

test('a second press on a row leaves ticked what was ticked before the first one', async () => {
  const bought = { node: { ...eggs.node, completed: true } };
  setList(milk, bought);
  toggleItems([milk, bought]);
  expect(shown()).toEqual(['Milk ✓', 'Milk ✓']);
  toggleItems([milk, bought]);
  await pass(10);
  expect(shown()).toEqual(['Milk', 'Milk ✓']);
  expect(tick.mock.lastCall?.[0]).toMatchObject({ itemIds: ['7'], checked: false });
});

test('an item that was added offline is ticked and deleted with the id that it gets', async () => {
  addToListUnlessUndone('candles');
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  const [candles] = list?.shoppinglistitemSet.edges ?? [];
  toggleItems([candles]);
  removeItems([candles.node.id], 'Deleted');
  expect(shown()).toEqual(['Milk', 'Eggs']);
  await pass(10_000);
  expect(tick.mock.lastCall?.[0].itemIds).toEqual(['9']);
  expect(remove.mock.lastCall?.[0].itemIds).toEqual(['9']);
});

test('what was typed as one text is ticked with all items that it becomes', async () => {
  add.mockResolvedValueOnce({
    addManualStringShoppingListItem: { success: true, itemIds: ['9', '10', '11'] },
  });
  addToListUnlessUndone('milk, eggs, bread');
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  toggleItems([list?.shoppinglistitemSet.edges[0] ?? milk]);
  await pass(10_000);
  expect(tick.mock.lastCall?.[0].itemIds).toEqual(['9', '10', '11']);
});

test('who takes back what they have written offline leaves it to a housemate who needs it, too', async () => {
  add.mockResolvedValueOnce({
    addManualStringShoppingListItem: {
      success: false,
      message: ANSWERS.ingredientListed,
      itemIds: ['9'],
    },
  });
  addToListUnlessUndone('candles');
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  removeItems([list?.shoppinglistitemSet.edges[0].node.id ?? ''], 'Deleted');
  await pass(10_000);
  expect(add).toHaveBeenCalledTimes(1);
  expect(remove).not.toHaveBeenCalled();
});

test('a sheet that was opened before its item was saved changes the saved item', async () => {
  addToListUnlessUndone('candles');
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  const itemIds = [list?.shoppinglistitemSet.edges[0].node.id ?? ''];
  await pass(10_000);
  change(LIST_CHANGE, { kind: 'edit', itemIds, edit: { title: 'Red candles' } });
  expect(shown()).toEqual(['Red candles', 'Milk', 'Eggs']);
  await pass(10);
  expect(edit.mock.lastCall?.[0].itemIds).toEqual(['9']);
});

test('quick ticks are sent together, and removing one of them while they are sent is kept', async () => {
  change(LIST_CHANGE, { kind: 'tick', itemIds: ['7'], isTicked: true });
  change(LIST_CHANGE, { kind: 'tick', itemIds: ['8'], isTicked: true });
  await pass(0);
  toggleItems([{ node: { ...milk.node, completed: true } }]);
  await pass(10);
  expect(tick.mock.calls.map(([{ itemIds, checked }]) => [itemIds, checked])).toEqual([
    [['7', '8'], true],
    [['7'], false],
  ]);
});

test('quick presses on an item’s quantity are sent as one change, 800 ms after the last', async () => {
  const press = (itemId: string, shownQuantity: number) => {
    const quantity = shownQuantity + 1;
    change(LIST_CHANGE, { kind: 'edit', itemIds: [itemId], edit: { quantity, shownQuantity } });
  };
  press('7', 1);
  await pass(500);
  press('7', 2);
  press('8', 1);
  press('8', 2);
  removeItems(['8']);
  await pass(799);
  expect(edit).not.toHaveBeenCalled();
  expect(remove).toHaveBeenCalledTimes(1);
  await pass(1);
  expect(edit.mock.calls).toMatchObject([[{ itemIds: ['7'], quantity: 3, shownQuantity: 1 }]]);
});

test('a second press removes the tick, even if the row does not show it yet', async () => {
  toggleItems([milk]);
  toggleItems([milk]);
  await pass(10);
  expect(shown()).toEqual(['Milk', 'Eggs']);
  expect(tick.mock.lastCall?.[0].checked).toBe(false);
});

test('every quick press counts, also while an earlier one is sent', async () => {
  const { promise, resolve } = Promise.withResolvers<never>();
  tick.mockReturnValueOnce(promise);
  toggleItems([milk]);
  await pass(0);
  toggleItems([milk]);
  toggleItems([milk]);
  expect(shown()).toEqual(['Milk ✓', 'Eggs']);
  for (let press = 0; press < 4; press += 1) toggleItems([eggs]);
  resolve({ checkUncheckShoppingListItems: success } as never);
  await pass(10);
  expect(shown()).toEqual(['Milk ✓', 'Eggs']);
  expect(tick.mock.calls.map(([{ itemIds, checked }]) => [itemIds, checked])).toEqual([
    [['7'], true],
    [['7', '8'], true],
    [['8'], false],
  ]);
});

test.each([
  ['refused with a reason', refusal, ['Milk', 'Milk'], 1, 'Not today'],
  ['met by an error of the back end’s own', fault, ['Milk ✓ …', 'Milk'], 2, expect.anything()],
])('a tick that is %s', async (_, error, expected, requests, text) => {
  setList(milk, eggs);
  tick.mockRejectedValueOnce(error);
  toggleItems([milk]);
  await pass(0);
  await pass(10);
  expect(shown()).toEqual(expected);
  expect(told).toHaveBeenCalledWith(text);
  // Changes of other items needn't wait for this one.
  removeItems(['8'], 'Deleted');
  await pass(3100);
  expect(remove).toHaveBeenCalledTimes(1);
  await pass(40_000);
  expect(tick).toHaveBeenCalledTimes(requests);
});

test('a change that was undone isn’t sent', async () => {
  removeItems(['7'], 'Deleted');
  expect(shown()).toEqual(['Eggs']);
  offered.mock.calls[0][2]();
  expect(shown()).toEqual(['Milk', 'Eggs']);
  await pass(10_000);
  expect(remove).not.toHaveBeenCalled();
});

test('a recipe that is removed from the list shows that at once, until it is undone', async () => {
  const RECIPE = graphql(`query onListForTest { recipe(id: 3) { id isOnShoppingList } }`);
  answerTo(RECIPE, { recipe: { id: '3', isOnShoppingList: true } });
  await client.query({ query: RECIPE });
  const isOnList = () => client.readQuery({ query: RECIPE }, true)?.recipe?.isOnShoppingList;
  removeRecipe('3');
  expect(isOnList()).toBe(false);
  const [, , undo] = offered.mock.calls[0];
  undo();
  expect(isOnList()).toBe(true);
});

test('changes that weren’t sent before the application was closed are sent at the next start', async () => {
  const change = { kind: 'add', key: 'a', madeAt: 0, itemIds: ['new 1'], name: 'candles' };
  appStore.dispatch({
    type: STORED_FIELDS_READ,
    payload: { listChanges: { unsent: [change] } },
  });
  await pass(0);
  expect(add).toHaveBeenCalledTimes(1);
});

test('the changes of one user are never sent for the next one', async () => {
  tick.mockRejectedValueOnce(OFFLINE);
  toggleItems([milk]);
  await pass(0);
  appStore.dispatch(logUserOut());
  await pass(10_000);
  expect(tick).toHaveBeenCalledTimes(1);
});

test('a new amount has the right form of its unit before it is saved', async () => {
  answerTo(UNITS_QUERY, {
    units: { edges: [{ node: { id: '1', name: 'cup', pluralName: 'cups' } }] },
  });
  await client.query({ query: UNITS_QUERY });
  setList(milk);
  change(LIST_CHANGE, { kind: 'edit', itemIds: ['7'], edit: { quantity: 1.5, unit: 'cup' } });
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY }, true)?.shoppingList;
  expect(list?.shoppinglistitemSet.edges[0].node.unit?.pluralName).toBe('cups');
});

test('in another category, an item has its place before it is saved', async () => {
  const bakery = { id: '2', name: 'Bakery', canExpire: true, parent: null };
  answerTo(ALL_PRODUCT_CATEGORIES_QUERY, { allProductCategories: { edges: [{ node: bakery }] } });
  await client.query({ query: ALL_PRODUCT_CATEGORIES_QUERY });
  change(LIST_CHANGE, { kind: 'edit', itemIds: ['7'], edit: { category: 'Bakery' } });
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY }, true)?.shoppingList;
  expect(list?.shoppinglistitemSet.edges[0].node.category?.parent?.id).toBe('2');
});
