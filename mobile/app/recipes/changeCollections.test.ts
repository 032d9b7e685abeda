import { newId } from '../core/data/change';
import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ALL_RECIPE_COLLECTIONS_QUERY,
  DELETE_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTION_MUTATION,
  EDIT_RECIPE_COLLECTIONS_MUTATION,
  RECIPE_COLLECTIONS,
} from './catalog/recipeCollectionsCatalog';
import { collectionChanges } from './changeCollections';

const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const collection = (id: string, name: string, position: number | null) => ({
  node: { id, name, position, isActive: position !== null, isDefault: false },
});
const SOUPS = collection('1', 'Soups', 0);
const BAKING = collection('2', 'Baking', 1);
const PICNICS = collection('3', 'Picnics', 2);
const FEASTS = collection('4', 'Feasts', null);

answerTo(RECIPE_COLLECTIONS.query, {
  householdRecipeCollections: { edges: [SOUPS, BAKING, PICNICS] },
});
answerTo(ALL_RECIPE_COLLECTIONS_QUERY, {
  householdRecipeCollections: { edges: [SOUPS, BAKING, PICNICS, FEASTS] },
});
const add = answerTo(ADD_RECIPE_COLLECTION_MUTATION);
const edit = answerTo(EDIT_RECIPE_COLLECTION_MUTATION, { editRecipeCollection: { success: true } });
const remove = answerTo(DELETE_RECIPE_COLLECTION_MUTATION, {
  deleteRecipeCollection: { success: true },
});
const order = answerTo(EDIT_RECIPE_COLLECTIONS_MUTATION, {
  editRecipeCollections: { success: true },
});

/** Returns the names among the recipes, and those in the list of all collections. */
const shown = () =>
  [RECIPE_COLLECTIONS, { query: ALL_RECIPE_COLLECTIONS_QUERY }].map(list =>
    client
      .readQuery<Record<string, { edges: (typeof SOUPS)[] }>>(list, true)
      ?.householdRecipeCollections.edges.map(({ node }) => node.name)
      .join(', '),
  );

signInForEachTest();

beforeEach(async () => {
  jest.clearAllMocks();
  await client.query(RECIPE_COLLECTIONS);
  await client.query({ query: ALL_RECIPE_COLLECTIONS_QUERY });
});

test('collections are renamed, sorted, hidden and deleted offline, also one that is new', async () => {
  add.mockRejectedValueOnce(OFFLINE).mockResolvedValue({
    addRecipeCollection: { success: true, recipeCollection: { id: '9', name: 'Sundays' } },
  });
  const id = newId();
  const sundays = { name: 'Sundays', position: 0, isActive: true };
  collectionChanges.add(sundays, id);
  await pass(0);
  collectionChanges.edit({ id, isDefault: false, ...sundays }, { ...sundays, name: 'Weekends' });
  const seen = [{ node: { id, isDefault: false, ...sundays } }, SOUPS, BAKING, PICNICS];
  collectionChanges.saveOrder(seen.toReversed(), seen);
  expect(shown()[0]).toBe('Picnics, Baking, Soups, Weekends');
  collectionChanges.edit(BAKING.node, { name: 'Baking', position: null, isActive: false });
  collectionChanges.remove('3');
  const left = ['Soups, Weekends', 'Soups, Weekends, Baking, Feasts'];
  expect(shown()).toEqual(left);

  await pass(10_000);
  expect(shown()).toEqual(left);
  expect(edit.mock.calls).toMatchObject([
    [{ collectionId: '9', name: 'Weekends' }],
    [{ collectionId: '2', position: null, isActive: false }],
  ]);
  expect(order.mock.calls).toMatchObject([[{ orderedCollectionsIds: ['3', '2', '1', '9'] }]]);
  expect(remove.mock.calls).toMatchObject([[{ collectionId: '3' }]]);
});

test('a refused removal is told, and the collection comes back to its place', async () => {
  const message = 'Somebody has since put a recipe into it';
  remove.mockResolvedValueOnce({ deleteRecipeCollection: { success: false, message } });
  const isRemoved = collectionChanges.remove('2');
  expect(shown()[0]).toBe('Soups, Picnics');
  await pass(0);
  expect(await isRemoved).toBe(false);
  expect(shown()).toEqual(['Soups, Baking, Picnics', 'Soups, Baking, Picnics, Feasts']);
  expect(told.mock.calls).toEqual([[message]]);
});
