import { newId } from '../core/data/change';
import { client } from '../core/data/client';
import { sendChanges } from '../core/data/connection';
import { madeChange } from '../core/data/inside/changes/unsentChanges';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { appStore } from '../core/store/appStore';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ADD_TO_RECIPE_COLLECTION_MUTATION,
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
} from './catalog/recipeCollectionsCatalog';
import { collectionChanges } from './changeCollections';
import { saveToCollection, saveToNewCollection } from './saveToCollection';

const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
jest.spyOn(ToastService, 'showToast').mockReturnValue();

const BAKING = {
  id: '2',
  name: 'Baking',
  isActive: true,
  recipeCount: 4,
  recipeIds: ['5', '4', '3', '2'],
};
answerTo(RECIPE_COLLECTIONS.query, { householdRecipeCollections: { edges: [{ node: BAKING }] } });
answerTo(ALL_RECIPE_COLLECTIONS_QUERY, {
  householdRecipeCollections: { edges: [{ node: BAKING }] },
});
const add = answerTo(ADD_RECIPE_COLLECTION_MUTATION);
const save = answerTo(ADD_TO_RECIPE_COLLECTION_MUTATION, {
  addToRecipeCollection: { success: true },
});

const shown = () =>
  client
    .readQuery(RECIPE_COLLECTIONS, true)
    ?.householdRecipeCollections.edges.map(({ node }) => `${node.name} ${node.recipeCount}`);

signInForEachTest();

beforeEach(async () => {
  jest.clearAllMocks();
  await client.query(RECIPE_COLLECTIONS);
  await client.query({ query: ALL_RECIPE_COLLECTIONS_QUERY });
});

test('a collection that is made offline is there at once, and takes recipes', async () => {
  add.mockRejectedValueOnce(OFFLINE).mockResolvedValue({
    addRecipeCollection: { success: true, recipeCollection: { id: '9', name: 'Sundays' } },
  });
  const id = newId();
  const isAdded = collectionChanges.add({ name: ' Sundays ', position: 0, isActive: true }, id);
  await pass(0);
  expect(await isAdded).toBe(true);
  saveToCollection('7', { id, name: 'Sundays' });
  expect(shown()).toEqual(['Sundays 1', 'Baking 4']);
  expect(save).not.toHaveBeenCalled();
  await pass(10_000);
  expect(save.mock.calls).toMatchObject([[{ recipeId: '7', collectionId: '9' }]]);
  expect(shown()).toEqual(['Sundays 1', 'Baking 4']);
});

test('a recipe that is saved twice counts once, and the newest one is in front', async () => {
  saveToCollection('5', BAKING);
  expect(shown()).toEqual(['Baking 4']);
  saveToCollection('7', BAKING);
  expect(shown()).toEqual(['Baking 5']);
  expect(client.readQuery(RECIPE_COLLECTIONS, true)?.householdRecipeCollections).toMatchObject({
    edges: [{ node: { recipeIds: ['7', '5', '4', '3', '2'] } }],
  });
});

test('a collection that an earlier version has stored is the same as one that others have added since', async () => {
  add.mockResolvedValue({ addRecipeCollection: { success: true } });
  const data = { id: newId(), name: 'Sundays', position: 0, isActive: true };
  appStore.dispatch(madeChange({ key: '1', madeAt: Date.now(), kind: 'new collection', data }));
  await sendChanges();
  expect(add.mock.lastCall?.[0].seenSecondsAgo).toBeGreaterThan(0);
});

test('a refused collection disappears with its recipes, and the user is told once', async () => {
  add.mockResolvedValueOnce({ addRecipeCollection: { success: false, message: 'Not this name' } });
  saveToNewCollection('7', 'Sundays');
  expect(shown()).toEqual(['Sundays 1', 'Baking 4']);
  await pass(0);
  expect(shown()).toEqual(['Baking 4']);
  expect(told.mock.calls).toEqual([['Not this name']]);
  expect(save).not.toHaveBeenCalled();
});

test('a recipe that is saved under the name of a hidden collection is saved there', async () => {
  add.mockResolvedValueOnce({
    addRecipeCollection: { success: true, recipeCollection: { id: '3', name: 'Picnics' } },
  });
  saveToNewCollection('7', 'Picnics');
  await pass(0);
  expect(save.mock.calls).toMatchObject([[{ recipeId: '7', collectionId: '3' }]]);
  expect(told).not.toHaveBeenCalled();
});
