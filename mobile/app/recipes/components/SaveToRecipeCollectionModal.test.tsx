import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderSheet, renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { openSheet } from '../../core/sheets';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  ADD_RECIPE_COLLECTION_MUTATION,
  ADD_TO_RECIPE_COLLECTION_MUTATION,
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS_QUERY,
} from '../catalog/recipeCollectionsCatalog';
import { SaveToRecipeCollectionModal } from './SaveToRecipeCollectionModal';

const collection = (id: string, name: string, isDefault = false) => ({
  node: { id, name, isDefault, isActive: true },
});
answerTo(ALL_RECIPE_COLLECTIONS_QUERY);
answerTo(RECIPE_COLLECTIONS_QUERY, {
  householdRecipeCollections: {
    edges: [collection('1', 'Imported', true), collection('2', 'Baking')],
  },
});
const add = answerTo(ADD_RECIPE_COLLECTION_MUTATION);
const save = answerTo(ADD_TO_RECIPE_COLLECTION_MUTATION, {
  addToRecipeCollection: { success: true },
});
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const reason = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

beforeEach(async () => {
  jest.clearAllMocks();
  await client.clearStore();
});

async function open() {
  await renderWithStore(<SaveToRecipeCollectionModal recipe={{ id: '7' }} />);
  await act(settled);
}

/**
 * Presses the first suggestion. Suggestions are random, so it is found by leaving out all other
 * buttons.
 */
async function pressSuggestion() {
  const rows = screen.getAllByRole('button', { name: /^(?!Close|Baking|\+)/ });
  await fireEvent.press(rows[0]);
  await act(settled);
}

test('a recipe is added to an existing collection of the household', async () => {
  await open();
  expect(screen.queryByText('Imported')).toBeNull();
  await fireEvent.press(screen.getByText('Baking'));
  await act(settled);
  expect(save.mock.calls).toMatchObject([[{ recipeId: '7', collectionId: '2' }]]);
  expect(toast).toHaveBeenCalledWith('The recipe was added to Baking');
});

test('a suggested collection is created before the recipe is added', async () => {
  add.mockResolvedValueOnce({
    addRecipeCollection: { success: true, recipeCollection: { id: '3', name: 'New' } },
  });
  await open();
  await pressSuggestion();
  expect(add).toHaveBeenCalledWith(expect.objectContaining({ isActive: true, position: 0 }));
  expect(save.mock.calls).toMatchObject([[{ recipeId: '7', collectionId: '3' }]]);
  expect(toast).toHaveBeenCalledWith(expect.stringMatching(/^The recipe was added to /));
});

test('a late answer doesn’t close the sheet that the user has opened since', async () => {
  const { promise, resolve } = Promise.withResolvers<object>();
  add.mockReturnValueOnce(promise);
  await renderSheet(<SaveToRecipeCollectionModal recipe={{ id: '7' }} />);
  await act(settled);
  await pressSuggestion();
  await act(async () => void openSheet(<Text>Something else</Text>));
  resolve({ addRecipeCollection: { success: true, recipeCollection: { id: '3', name: 'New' } } });
  await act(settled);
  expect(save.mock.calls).toMatchObject([[{ recipeId: '7', collectionId: '3' }]]);
  expect(screen.getByText('Something else')).toBeTruthy();
});

test('a failure shows a message', async () => {
  const message = 'There is a collection of that name already';
  add.mockResolvedValueOnce({ addRecipeCollection: { success: false, message } });
  save.mockResolvedValueOnce({ addToRecipeCollection: { success: false, message: 'Gone' } });
  await open();
  await pressSuggestion();
  expect(reason).toHaveBeenCalledWith(message);
  expect(save).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('Baking'));
  await act(settled);
  expect(reason).toHaveBeenLastCalledWith('Gone');
  expect(toast).not.toHaveBeenCalled();
});
