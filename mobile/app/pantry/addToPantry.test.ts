import { client } from '../core/data/client';
import { areChangesWaiting } from '../core/data/inside/changes/unsentChanges';
import { answerTo, FAULT, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { PURCHASES_BY_IDS_QUERY } from '../products/catalog/productPurchasesCatalog';
import { PRODUCTS_QUERY } from '../products/catalog/productsCatalog';
import { SHOPPING_LIST_QUERY } from '../shoppingList/catalog/shoppingListCatalog';
import {
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION,
} from '../shoppingList/catalog/shoppingListChangesCatalog';
import { toggleItems } from '../shoppingList/listActions';
import { addToList } from '../shoppingList/productsOnList';
import { listed, setList } from '../shoppingList/testing';
import { getItemsOnList, importFromList } from '../shoppingList/trip';
import { addToPantry } from './addToPantry';
import { shownPurchases } from './catalog/cachedPurchases';
import {
  ADD_CATEGORY_MUTATION,
  HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
  SET_PURCHASE_CATEGORIES_MUTATION,
} from './catalog/pantryCategoriesCatalog';
import {
  CREATE_PURCHASES_MUTATION,
  DELETE_ALL_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
  UPDATE_PURCHASE_QUANTITY_MUTATION,
  UPDATE_PURCHASES,
} from './catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW, PURCHASE_QUERY_WITH_FILTER } from './catalog/purchasesCatalog';
import { categoryChanges } from './changeCategories';
import { changePurchases, changeQuantity, USE_UP } from './changePurchases';
import { emptyPantry } from './deletePurchases';
import { filePurchases } from './filePurchases';
import { listedPurchase } from './testing';
import './boughtItems';

const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const CATEGORIES = ['Recently Added', 'Dairy', 'Uncategorized', 'All'];
const butter = {
  ...listedPurchase('7'),
  product: { id: '70', productName: 'Butter' },
  pantrycategorySet: { edges: [{ node: { id: '1', name: 'Dairy' } }] },
};

const readPantry = answerTo(PANTRY_OVERVIEW.query);
const readDairy = answerTo(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY);
const buy = answerTo(CREATE_PURCHASES_MUTATION);
const setQuantity = answerTo(UPDATE_PURCHASE_QUANTITY_MUTATION);
const remove = answerTo(UPDATE_PURCHASES);
const file = answerTo(SET_PURCHASE_CATEGORIES_MUTATION, {
  setPurchaseCategories: { success: true },
});
const deleteSome = answerTo(DELETE_PURCHASE_MUTATION, { deletePurchase: { success: true } });
const deleteAll = answerTo(DELETE_ALL_PURCHASES_MUTATION, {
  deleteAllPurchases: { success: true },
});
const buyFromList = answerTo(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION);
const MILK = { id: '5', productName: 'Whole Milk' };
const KNOWN_MILK = { ...MILK, category: { name: 'Milk', parent: { id: '2', name: 'Dairy' } } };
answerTo(PRODUCTS_QUERY, { allProducts: { edges: [{ node: KNOWN_MILK }] } });
const stored = (id: string, product = MILK) => ({
  createPurchases: { added: true, purchases: [{ ...listedPurchase(id), product }] },
});

const DAIRY = { categoryId: '1', sortType: 'ALPHABETICAL' };

const known = <Data>(answer: Data | null) => {
  if (!answer) throw new Error('Nothing is known');
  return answer;
};

/** Returns the purchases in each category, as "Butter 1", and the number next to its name. */
const shown = () =>
  Object.fromEntries(
    known(client.readQuery(PANTRY_OVERVIEW)).householdPantryCategories.edges.map(({ node }) => [
      node.name,
      [
        ...node.purchases.edges.map(
          ({ node: { product, availableQuantity, status } }) =>
            `${product?.productName} ${status === 'CONSUMED' ? 'used up' : availableQuantity}`,
        ),
        node.totalCount,
      ],
    ]),
  );

const toBuy = () =>
  known(client.readQuery({ query: SHOPPING_LIST_QUERY }))
    .shoppingList?.shoppinglistitemSet.edges.filter(({ node }) => node.onTheList)
    .map(({ node }) => node.title);

const shownInDairy = () =>
  known(
    client.readQuery({ query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, variables: DAIRY }),
  ).householdPurchasesForPantryCategory.edges.map(({ node }) => node.product?.productName);

signInForEachTest();

beforeEach(async () => {
  jest.clearAllMocks();
  readPantry.mockResolvedValue({
    householdPantryCategories: {
      edges: CATEGORIES.map((name, index) => {
        const edges = ['Dairy', 'All'].includes(name) ? [{ node: butter }] : [];
        const purchases = { edges };
        return {
          node: {
            ...{ id: `${index}`, name, isActive: true, isDefault: true },
            ...{ totalCount: edges.length, purchases },
          },
        };
      }),
    },
  });
  readDairy.mockResolvedValue({
    householdPurchasesForPantryCategory: { edges: [{ node: butter }], totalCount: 1 },
  });
  await client.query(PANTRY_OVERVIEW);
  await client.query({
    query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    variables: DAIRY,
  });
  await client.query({ query: PRODUCTS_QUERY });
});

test('a product that is added offline stands in its categories, and can be changed at once', async () => {
  buy.mockRejectedValueOnce(OFFLINE).mockResolvedValue(stored('77'));
  addToPantry([MILK]);
  await pass(0);
  expect(areChangesWaiting()).toBe(true);
  expect(shown()).toEqual({
    'Recently Added': ['Whole Milk 1', 1],
    Dairy: ['Whole Milk 1', 'Butter 1', 2],
    Uncategorized: [0],
    All: ['Whole Milk 1', 'Butter 1', 2],
  });
  expect(shownInDairy()).toEqual(['Butter', 'Whole Milk']);

  changeQuantity(shownPurchases('0')[0].id, 3, 1);
  expect(shown().Dairy).toEqual(['Whole Milk 3', 'Butter 1', 2]);

  await pass(10_000);
  expect(setQuantity.mock.calls).toEqual([
    [expect.objectContaining({ purchaseId: '77', availableQuantityFloat: 3, shownQuantity: 1 })],
  ]);
  expect(shown().Dairy).toEqual(['Whole Milk 3', 'Butter 1', 2]);
});

test('what is added by the button of a category that isn’t saved yet is in it, also afterwards', async () => {
  answerTo(ADD_CATEGORY_MUTATION, {
    addCategory: { success: true, categoryId: '9' },
  }).mockRejectedValueOnce(OFFLINE);
  buy.mockResolvedValueOnce(stored('77'));
  categoryChanges.add({ name: 'Cellar', position: 0, isActive: true });
  const [cellar] = known(client.readQuery(PANTRY_OVERVIEW)).householdPantryCategories.edges;
  addToPantry([MILK], cellar.node.id);
  await pass(0);
  expect(buy).not.toHaveBeenCalled();
  expect(shown()).toMatchObject({
    Cellar: ['Whole Milk 1', 1],
    Dairy: ['Whole Milk 1', 'Butter 1', 2],
  });
  await pass(10_000);
  expect(buy.mock.calls).toEqual([[expect.objectContaining({ categoryId: '9' })]]);
});

test('a product that was moved before it is stored stands in its new category, also afterwards', async () => {
  const cumin = { id: '6', productName: 'Cumin' };
  buy.mockRejectedValueOnce(OFFLINE).mockResolvedValue(stored('77', cumin));
  addToPantry([cumin]);
  const [{ id }] = shownPurchases('2');
  filePurchases([id], [{ node: { id: '1', name: 'Dairy' } }], []);
  await pass(0);
  const moved = { Uncategorized: [0], Dairy: ['Cumin 1', 'Butter 1', 2] };
  expect(shown()).toMatchObject(moved);
  expect(shownInDairy()).toEqual(['Butter', 'Cumin']);
  await pass(10_000);
  expect(file.mock.calls).toMatchObject([[{ purchaseId: '77', categoryIds: ['1'] }]]);
  expect(shown()).toMatchObject(moved);
});

test('food follows the new category into which it was moved without a connection', async () => {
  answerTo(ADD_CATEGORY_MUTATION, {
    addCategory: { success: true, categoryId: '9' },
  }).mockRejectedValueOnce(OFFLINE);
  categoryChanges.add({ name: 'Cellar', position: 1, isActive: true });
  const categories = known(client.readQuery(PANTRY_OVERVIEW)).householdPantryCategories.edges;
  expect(categories.map(({ node }) => node.position)).toEqual([0, 1, 2, 3, 4]);
  filePurchases(['7'], [categories[1]], ['1']);
  const moved = { Cellar: ['Butter 1', 1], Dairy: [0] };
  expect(shown()).toMatchObject(moved);
  await pass(0);
  expect(file).not.toHaveBeenCalled();
  await pass(10_000);
  expect(file.mock.calls).toMatchObject([[{ purchaseId: '7', categoryIds: ['9'] }]]);
  expect(shown()).toMatchObject(moved);
});

test('what comes from a receipt stands in the pantry before it is stored', async () => {
  const query = PURCHASES_BY_IDS_QUERY;
  const line = { ...listedPurchase('90'), status: 'PENDING', recordedAt: new Date().toISOString() };
  answerTo(query, { purchases: { edges: [{ node: { ...line, product: KNOWN_MILK } }] } } as object);
  await client.query({ query, variables: { ids: ['90'] } });
  remove.mockRejectedValueOnce(OFFLINE);
  changePurchases(['90'], { kind: 'bringBack' });
  await pass(0);
  expect(shown()).toMatchObject({
    'Recently Added': ['Whole Milk 1', 1],
    Dairy: ['Whole Milk 1', 'Butter 1', 2],
  });
});

test('what was ticked in a shop without a connection stands in the pantry, and can be changed at once', async () => {
  const ticked = (id: string, productId: string) => ({
    node: { ...listed(id, productId, 2).node, completed: true },
  });
  setList(ticked('1', '5'), ticked('2', '6'));
  buyFromList.mockRejectedValueOnce(OFFLINE);
  expect(await importFromList()).toBe(2);
  expect(shown()).toMatchObject({
    Dairy: ['Milk 2', 'Butter 1', 2],
    Uncategorized: ['Milk 2', 1],
  });
  changeQuantity(shownPurchases('1')[0].id, 1, 2);

  filePurchases([shownPurchases('2')[0].id], [{ node: { id: '1', name: 'Dairy' } }], []);
  expect(shown()).toMatchObject({
    Dairy: ['Milk 2', 'Milk 1', 'Butter 1', 3],
    Uncategorized: [0],
  });

  // A housemate has moved the other one since.
  const purchase = { ...listedPurchase('77'), availableQuantity: 2, product: MILK };
  buyFromList.mockResolvedValueOnce({
    createPurchasesFromShoppingList: { success: true, bought: [{ itemId: '1', purchase }] },
  });
  await pass(10_000);
  expect(shown()).toMatchObject({ Dairy: ['Whole Milk 1', 'Butter 1', 2], Uncategorized: [0] });
  expect(setQuantity.mock.calls).toMatchObject([[{ purchaseId: '77', availableQuantityFloat: 1 }]]);
  expect(file).not.toHaveBeenCalled();
});

test('what was counted on the list is counted alike in the pantry', async () => {
  const item = (id: string, title: string, fields: object) => ({
    node: { ...listed(id, id).node, title, product: null as never, ...fields },
  });
  const aisle = (name: string) => ({ category: { id: name, parent: { id: name, name } } });
  setList(
    item('1', 'lemons', { quantity: 6, quantityInGramsOrMl: 600, ...aisle('Produce') }),
    item('2', 'blueberries', { quantity: 30, quantityInGramsOrMl: 40, ...aisle('Produce') }),
    item('3', 'eggs', { quantity: 12, quantityInGramsOrMl: 600, ...aisle('Dairy') }),
    item('4', 'tomatoes', { quantity: 3, unit: { id: '1', name: 'can' } }),
    item('5', 'rice', { quantity: 2, unit: { id: '2', name: 'pound' } }),
  );
  toggleItems(getItemsOnList(client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList));
  buyFromList.mockRejectedValue(OFFLINE);
  await importFromList();
  const counts = shownPurchases().map(
    ({ product, availableQuantity }) => `${availableQuantity} ${product?.productName}`,
  );
  expect([...new Set(counts)]).toEqual(
    expect.arrayContaining(['6 lemons', '1 blueberries', '1 eggs', '3 tomatoes', '1 rice']),
  );
});

test('what was typed on the list stands in the pantry once, and can be listed again at once', async () => {
  const typed = (id: string, title: string) => ({
    node: {
      ...listed(id, '').node,
      title,
      product: null as never,
      quantity: null as never,
      completed: true,
    },
  });
  setList(typed('1', 'candles'), typed('2', 'Candles'));
  buyFromList.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  await importFromList();
  const candles = { 'Recently Added': ['candles 1', 1], Uncategorized: ['candles 1', 1] };
  expect(shown()).toMatchObject(candles);
  const listAgain = answerTo(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION);
  addToList([{ id: shownPurchases('2')[0].product?.id ?? '' }]);
  await pass(0);
  expect(listAgain).not.toHaveBeenCalled();
  expect(toBuy()).toEqual(['candles']);

  const purchase = { ...listedPurchase('77'), product: { id: '8', productName: 'Candles' } };
  buyFromList.mockResolvedValueOnce({
    createPurchasesFromShoppingList: {
      success: true,
      bought: ['1', '2'].map(itemId => ({ itemId, purchase })),
    },
  });
  await pass(10_000);
  expect(shown()).toMatchObject({
    Uncategorized: ['Candles 1', 1],
    All: ['Candles 1', 'Butter 1', 2],
  });
  expect(listAgain.mock.calls).toMatchObject([[{ productIds: ['8'] }]]);
});

test('what was typed can be listed again even if a housemate has moved it into the pantry meanwhile', async () => {
  const { node } = listed('1', '');
  setList({ node: { ...node, title: 'Candles', product: null as never, completed: true } });
  buyFromList.mockRejectedValueOnce(OFFLINE);
  await importFromList();
  addToList([{ id: shownPurchases('2')[0].product?.id ?? '' }]);
  buyFromList.mockResolvedValueOnce({
    createPurchasesFromShoppingList: {
      message: 'The products are already in your pantry',
      bought: [],
    },
  });
  const type = answerTo(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, {
    addManualStringShoppingListItem: { success: true, itemIds: ['9'] },
  });
  await pass(10_000);
  expect(type.mock.calls).toMatchObject([[{ manualString: 'Candles' }]]);
  expect(toBuy()).toEqual(['Candles']);
});

test('a product of which the device knows only the name stands among the uncategorized ones', async () => {
  addToPantry([{ id: '6', productName: 'Cumin' }, { id: '8' }]);
  expect(shown()).toMatchObject({ Uncategorized: ['Cumin 1', 1], Dairy: ['Butter 1', 1] });
});

test('what a housemate has added meanwhile stands there once', async () => {
  buy.mockRejectedValueOnce(OFFLINE);
  addToPantry([MILK]);
  await pass(0);
  const sams = { ...listedPurchase('80'), product: MILK };
  readDairy.mockResolvedValue({
    householdPurchasesForPantryCategory: { edges: [{ node: sams }], totalCount: 1 },
  });
  await client.query({
    query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    variables: DAIRY,
    fetchPolicy: 'network-only',
  });
  expect(shownInDairy()).toEqual(['Whole Milk']);
});

test('while a new product waits, the answers that arrive are shown', async () => {
  const history = { query: PURCHASE_QUERY_WITH_FILTER, variables: { historyFilter: true } };
  const readHistory = answerTo(history.query);
  const usedUp = async (...ids: string[]) => {
    const edges = ids.map(id => ({ node: listedPurchase(id) }));
    readHistory.mockResolvedValue({ householdPurchases: { edges } });
    await client.query({ ...history, fetchPolicy: 'network-only' });
    return client.readQuery(history, true)?.householdPurchases.edges.map(({ node }) => node.id);
  };
  await usedUp('8');
  buy.mockRejectedValueOnce(FAULT);
  addToPantry([MILK]);
  await pass(0);
  expect(await usedUp('7', '8')).toEqual(['7', '8']);
});

test('a refused product leaves the pantry with all that was done to it', async () => {
  buy.mockResolvedValueOnce({ createPurchases: { added: false, message: 'No such product' } });
  addToPantry([MILK]);
  changeQuantity(shownPurchases('3')[0].id, 2, 1);
  await pass(5000);
  expect(told.mock.calls).toEqual([['No such product']]);
  expect(shown().All).toEqual(['Butter 1', 1]);
  expect(setQuantity).not.toHaveBeenCalled();
});

test('a double tap on "REMOVE" is one change, and "Undo" takes it back', async () => {
  const offer = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();
  const before = shown().Dairy;
  const options = { undo: 'Removed' };
  const removed = [
    changePurchases(['7'], USE_UP, options),
    changePurchases(['7'], USE_UP, options),
  ];
  expect(shown().Dairy).not.toEqual(before);
  expect(offer).toHaveBeenCalledTimes(1);
  offer.mock.calls[0][2]?.();
  expect(await Promise.all(removed)).toEqual([false, false]);
  expect(shown().Dairy).toEqual(before);
});

test('who uses up butter offline and buys another one has the new one', async () => {
  const { promise, resolve } = Promise.withResolvers<never>();
  remove.mockReturnValueOnce(promise);
  changePurchases(['7'], USE_UP);
  addToPantry([{ id: '70', productName: 'Butter' }]);
  await pass(0);
  expect(shown().Dairy).toEqual(['Butter 1', 1]);
  expect(shown().All).toEqual(['Butter 1', 1]);
  expect(buy).not.toHaveBeenCalled();
  resolve({} as never);
  await pass(0);
  expect(buy).toHaveBeenCalledTimes(1);
});

test('emptying the pantry also deletes what isn’t stored yet, and spares what is added later', async () => {
  buy.mockRejectedValueOnce(OFFLINE).mockResolvedValue(stored('77'));
  addToPantry([MILK]);
  await pass(0);
  emptyPantry();
  addToPantry([{ id: '6', productName: 'Cumin' }]);
  expect(shown()).toMatchObject({ Dairy: [0], All: ['Cumin 1', 1] });
  await pass(10_000);
  expect(deleteSome.mock.calls).toMatchObject([[{ purchaseList: ['77'] }]]);
  expect(deleteAll).toHaveBeenCalledTimes(1);
  expect(buy.mock.calls.map(([{ productIds }]) => productIds)).toEqual([['5'], ['5'], ['6']]);
});

test('who empties the pantry can no longer undo a removal, which is saved first', async () => {
  const offer = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();
  const hide = jest.spyOn(ToastService, 'hideToasts').mockReturnValue();
  const { promise, resolve } = Promise.withResolvers<never>();
  remove.mockReturnValueOnce(promise);
  changePurchases(['7'], USE_UP, { undo: 'Removed' });
  emptyPantry();
  expect(hide).toHaveBeenCalled();
  // The message is still sliding out.
  offer.mock.lastCall?.[2]?.();
  await pass(0);
  expect(remove).toHaveBeenCalledTimes(1);
  expect(deleteAll).not.toHaveBeenCalled();
  resolve({} as never);
  await pass(0);
  expect(deleteAll).toHaveBeenCalledTimes(1);
});
