import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  DELETE_CATEGORY_MUTATION,
  EDIT_CATEGORIES_MUTATION,
  EDIT_CATEGORY_MUTATION,
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
} from './catalog/pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from './catalog/purchasesCatalog';
import { categoryChanges } from './changeCategories';
import { categoriesAnswer, category } from './testing';

const query = HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY;
const edit = answerTo(EDIT_CATEGORY_MUTATION, { editCategory: { success: true } });
const remove = answerTo(DELETE_CATEGORY_MUTATION, { deleteCategory: { success: true } });
const order = answerTo(EDIT_CATEGORIES_MUTATION, { editCategories: { success: true } });
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const CELLAR = category('1', 'Cellar', { position: 0 });
const FRIDGE = category('2', 'Fridge', { position: 1 });
const SHED = category('3', 'Shed', { position: 2 });
const ATTIC = category('4', 'Attic', { isActive: false, position: null });
const SEEN = [CELLAR, FRIDGE, SHED, ATTIC];

answerTo(query, categoriesAnswer(...SEEN));
answerTo(PANTRY_OVERVIEW.query, {
  householdPantryCategories: { edges: SEEN.slice(0, 3) },
});

/** Returns the names in the pantry, and those in the list of all categories. */
const shown = () =>
  [client.readQuery(PANTRY_OVERVIEW), client.readQuery({ query })].map(answer =>
    answer?.householdPantryCategories.edges.map(({ node }) => node.name).join(', '),
  );

signInForEachTest();

beforeEach(async () => {
  jest.clearAllMocks();
  await client.query(PANTRY_OVERVIEW);
  await client.query({ query });
});

test('what is changed offline shows at once, and is sent in its order', async () => {
  edit.mockRejectedValueOnce(OFFLINE);
  const isRenamed = categoryChanges.edit(CELLAR.node, {
    name: ' Vault ',
    position: 1,
    isActive: true,
  });
  expect(shown()).toEqual(['Fridge, Vault, Shed', 'Fridge, Vault, Shed, Attic']);
  await pass(0);
  expect(await isRenamed).toBe(true);

  categoryChanges.saveOrder([SHED, FRIDGE, CELLAR, ATTIC], [FRIDGE, CELLAR, SHED, ATTIC]);
  categoryChanges.edit(FRIDGE.node, { name: 'Fridge', position: null, isActive: false });
  categoryChanges.remove('3');
  const left = ['Vault', 'Vault, Fridge, Attic'];
  expect(shown()).toEqual(left);
  expect([order, remove].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);

  await pass(10_000);
  expect(shown()).toEqual(left);
  // Only what the user has changed: a housemate may have renamed the fridge.
  expect(edit.mock.calls.slice(1)).toEqual([
    [expect.objectContaining({ categoryId: '1', name: 'Vault', position: 1 })],
    [expect.not.objectContaining({ name: 'Fridge' })],
  ]);
  expect(order.mock.calls).toMatchObject([
    [{ orderedCategoriesIds: ['3', '2', '1', '4'], shownCategoriesIds: ['2', '1', '3', '4'] }],
  ]);
  const sentAt = [order, edit, remove].map(({ mock }) => mock.invocationCallOrder.at(-1));
  expect(sentAt).toEqual(sentAt.toSorted((one, other) => Number(one) - Number(other)));
});

const MESSAGE = 'Somebody has since changed it';
const REFUSED = { success: false, message: MESSAGE };

test.each([
  [
    'a new name',
    () => edit.mockResolvedValueOnce({ editCategory: REFUSED }),
    () => categoryChanges.edit(FRIDGE.node, { name: 'Icebox', position: 1, isActive: true }),
    'Cellar, Icebox, Shed',
  ],
  [
    'a new order',
    () => order.mockResolvedValueOnce({ editCategories: REFUSED }),
    () => categoryChanges.saveOrder([SHED, CELLAR, FRIDGE], SEEN),
    'Shed, Cellar, Fridge',
  ],
  [
    'a removal',
    () => remove.mockResolvedValueOnce({ deleteCategory: REFUSED }),
    () => categoryChanges.remove('2'),
    'Cellar, Shed',
  ],
])('%s that is refused is told and taken back', async (_, refuse, change, before) => {
  refuse();
  const isSaved = change();
  expect(shown()[0]).toBe(before);
  await pass(0);
  expect(await isSaved).toBe(false);
  expect(shown()[0]).toBe('Cellar, Fridge, Shed');
  expect(told.mock.calls).toEqual([[MESSAGE]]);
});

test('another category’s name is known to be taken, also without a connection', () => {
  expect(categoryChanges.checkName('attic', FRIDGE.node.id)).toBe(
    'There is already a category "Attic"',
  );
  expect(categoryChanges.checkName('fridge', FRIDGE.node.id)).toBeUndefined();
  expect(categoryChanges.checkName('attic')).toBeUndefined();
});
