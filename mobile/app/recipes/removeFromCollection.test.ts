import { answerTo } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  DELETE_FROM_RECIPE_COLLECTION_MUTATION,
} from './catalog/recipeCollectionsCatalog';
import { removeFromCollection } from './removeFromCollection';

const remove = answerTo(DELETE_FROM_RECIPE_COLLECTION_MUTATION, {
  deleteFromRecipeCollection: { success: true },
});
const node = { id: '1', name: 'Imported', isDefault: true, isActive: false };
answerTo(ALL_RECIPE_COLLECTIONS_QUERY, { householdRecipeCollections: { edges: [{ node }] } });

signInForEachTest();

test('an import that the search has found can be removed if its collection is hidden', async () => {
  await removeFromCollection('7');
  expect(remove.mock.calls).toMatchObject([[{ recipeId: '7', collectionId: '1' }]]);
});
