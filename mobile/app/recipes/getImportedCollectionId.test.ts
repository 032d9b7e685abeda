import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
} from './catalog/recipeCollectionsCatalog';
import { getImportedCollectionId } from './getImportedCollectionId';

const imported = (isActive: boolean) => ({
  householdRecipeCollections: {
    edges: [{ node: { id: '12', name: 'Imported', isDefault: true, isActive } }],
  },
});

test('a collection is found if the household has hidden it, and isn’t waited for if it is known', async () => {
  const read = answerTo(ALL_RECIPE_COLLECTIONS_QUERY, imported(false));
  expect(await getImportedCollectionId()).toBe('12');
  await client.clearStore();
  read.mockReturnValue(new Promise(() => {}));
  answerTo(RECIPE_COLLECTIONS.query, imported(true));
  await client.query({ ...RECIPE_COLLECTIONS, fetchPolicy: 'network-only' });
  expect(await getImportedCollectionId()).toBe('12');
});
