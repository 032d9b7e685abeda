import { client } from '../core/graphql/client';
import { answerTo, OFFLINE } from '../core/graphql/testing';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  EDIT_CATEGORIES_MUTATION,
  EDIT_CATEGORY_MUTATION,
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
} from './catalog/pantryCategoriesCatalog';
import { categoryChanges } from './changeCategories';
import { categoriesAnswer, category } from './testing';

const query = HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY;
const read = answerTo(query);
const edit = answerTo(EDIT_CATEGORY_MUTATION, { editCategory: { success: true } });
const order = answerTo(EDIT_CATEGORIES_MUTATION, { editCategories: { success: true } });
const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const listed = (...names: string[]) =>
  names.map((name, position) => category(name, name, { position }));

const know = (categories: ReturnType<typeof listed>) =>
  client.writeQuery({ query, data: categoriesAnswer(...categories) });

test('a new order of the categories is saved after a form that is still being saved', async () => {
  let answerEdit = () => {};
  edit.mockReturnValueOnce(
    new Promise(resolve => {
      answerEdit = () => resolve({ editCategory: { success: true } });
    }),
  );
  const seen = listed('Cellar', 'Fridge');
  know(seen);
  read.mockResolvedValue(categoriesAnswer(...listed('Fridge', 'Cellar')));
  categoryChanges.edit(seen[0].node, { name: 'Cellar', position: 1, isActive: true });
  categoryChanges.saveOrder(seen.toReversed(), seen);
  await settled();
  // Not the name: a housemate may have changed it.
  expect(edit.mock.calls).toEqual([[{ categoryId: 'Cellar', position: 1 }]]);
  expect(order).not.toHaveBeenCalled();

  answerEdit();
  await settled();
  expect(order).toHaveBeenCalledWith({
    orderedCategoriesIds: ['Fridge', 'Cellar'],
    shownCategoriesIds: ['Cellar', 'Fridge'],
  });
});

const shownNames = () =>
  client.cache
    .readQuery({ query }, true)
    ?.householdPantryCategories.edges.map(({ node }) => node.name);

test.each([
  [
    'saved, but the list can’t be read again',
    async () => ({ editCategory: { success: true } }),
    'Pantry',
  ],
  ['not saved', async () => Promise.reject(OFFLINE), 'Cellar'],
])('a new name shows at once; %s', async (_, answer, left) => {
  const [cellar] = listed('Cellar');
  know([cellar]);
  read.mockRejectedValue(OFFLINE);
  edit.mockImplementationOnce(answer);
  const change = { name: 'Pantry', position: 0, isActive: true };
  const saving = categoryChanges.edit(cellar.node, change);
  expect(shownNames()).toEqual(['Pantry']);
  expect(await saving).toBe(left === 'Pantry');
  expect(shownNames()).toEqual([left]);
  expect(networkToast).toHaveBeenCalledTimes(left === 'Pantry' ? 0 : 1);
});
