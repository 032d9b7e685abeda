import { client } from '../core/graphql/client';
import { settled } from '../core/store/testing';
import { HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY } from './catalog/pantryCategoriesCatalog';
import { saveCategory, saveCategoryOrder } from './changeCategories';
import { categoriesAnswer, category } from './testing';

const listed = (updatedAt: string, ...names: string[]) =>
  names.map((name, position) => category(name, name, { position, updatedAt }));

test('an order seen before a category got its new place does not undo that', async () => {
  const query = HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY;
  const seen = listed('Monday', 'Cellar', 'Fridge');
  client.writeQuery({ query, data: categoriesAnswer(...seen) });
  const moved = categoriesAnswer(...listed('Tuesday', 'Fridge', 'Cellar'));
  jest.spyOn(client, 'query').mockResolvedValue({ data: moved } as never);

  let answerForm = (_: unknown) => {};
  const mutate = jest.spyOn(client, 'mutate').mockImplementationOnce(
    () =>
      new Promise(resolve => {
        answerForm = resolve;
      }) as never,
  );
  const move = { categoryId: 'Cellar', name: 'Cellar', position: 1, isActive: true };
  saveCategory(move, { refetchAllCategories: true });
  saveCategoryOrder(seen);
  answerForm({ data: { editCategory: { success: true, message: null } } });
  await settled();
  expect(mutate).toHaveBeenCalledTimes(1);

  mutate.mockResolvedValue({} as never);
  saveCategoryOrder(listed('Tuesday', 'Cellar', 'Fridge'));
  await settled();
  expect(mutate.mock.lastCall?.[0].variables).toEqual({
    orderedCategoriesIds: ['Cellar', 'Fridge'],
  });
});
