import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import {
  RECIPE_COLLECTIONS,
  RECIPE_COLLECTIONS_META_QUERY,
} from './catalog/recipeCollectionsCatalog';
import { getImportedCollectionId } from './getImportedCollectionId';

test('a collection that is known isn’t waited for, unless the household has hidden it', async () => {
  const read = answerTo(RECIPE_COLLECTIONS_META_QUERY, {
    householdRecipeCollections: { edges: [] },
  });
  const know = async (isActive: boolean) => {
    const node = { id: '12', name: 'Imported', isDefault: true, isActive };
    answerTo(RECIPE_COLLECTIONS.query, { householdRecipeCollections: { edges: [{ node }] } });
    await client.query({ ...RECIPE_COLLECTIONS, fetchPolicy: 'network-only' });
  };
  await know(false);
  expect(await getImportedCollectionId()).toBeUndefined();
  await know(true);
  read.mockReturnValue(new Promise(() => {}));
  expect(await getImportedCollectionId()).toBe('12');
});
