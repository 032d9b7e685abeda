import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { ImportedRecipeRowContainer } from '../../profile/components/ImportedRecipeRowContainer';
import {
  FILTERED_RECIPE_SET_QUERY,
  RECIPES_FOR_FILTERED_SET_QUERY,
} from '../../recipes/catalog/recipeListsCatalog';
import { setImportingRecipeLoading } from '../../recipes/recipeState';
import { HorizontalRecipeListContainer } from './HorizontalRecipeListContainer';

jest.mock('../../recipeSearch/useOpenRecipe', () => ({ useOpenRecipe: () => () => {} }));

const readSets = answerTo(FILTERED_RECIPE_SET_QUERY);
const readRecipes = answerTo(RECIPES_FOR_FILTERED_SET_QUERY);

function ScrolledScreen() {
  const [isEndNear, setIsEndNear] = useState(false);
  return (
    <>
      <Text onPress={() => setIsEndNear(true)}>scroll</Text>
      <HorizontalRecipeListContainer coreIngredientName="basil" disabled isEndNear={isEndNear} />
    </>
  );
}

const page = (id: string, title: string, hasNextPage: boolean) => ({
  filteredRecipeSet: {
    edges: [{ node: { id, title } }],
    pageInfo: { hasNextPage, endCursor: id },
  },
});

test('more rows are loaded near the end of the screen, and empty ones aren’t shown', async () => {
  readSets.mockImplementation(async ({ endCursor }) =>
    endCursor ? page('2', 'Soups', false) : page('1', 'Salads', true),
  );
  readRecipes.mockImplementation(async ({ filteredSetId }) => ({
    recipesForFilteredRecipeSet: {
      edges: filteredSetId === '1' ? [{ node: { id: '5', title: 'Caprese' } }] : [],
    },
  }));
  await renderWithStore(<ScrolledScreen />);
  await screen.findByText('Caprese');
  await fireEvent.press(screen.getByText('scroll'));
  await waitFor(() => expect(readRecipes).toHaveBeenCalledTimes(2));
  expect(screen.getByText('Salads')).toBeOnTheScreen();
  await waitFor(() => expect(screen.queryByText('Soups')).toBeNull());
});

test.each([
  [true, 0],
  [false, 1],
])(
  'what could not be read can be read again, unless loading is hidden: %s',
  async (hideLoading, buttons) => {
    readSets.mockRejectedValue(OFFLINE);
    await renderWithStore(
      <HorizontalRecipeListContainer coreIngredientName="thyme" hideLoading={hideLoading} />,
    );
    await waitFor(() => expect(screen.queryAllByText(/try again/i)).toHaveLength(buttons));
  },
);

test('a recipe that is still being imported is shown in the row, but can’t be opened', async () => {
  const ids = (...all: string[]) => ({
    recipesForFilteredRecipeSet: { edges: all.map(id => ({ node: { id, title: `Pie ${id}` } })) },
  });
  const open = jest.fn();
  const row = <ImportedRecipeRowContainer index={0} navToRecipeDetail={open} viewingUserId="1" />;
  readRecipes.mockImplementation(async () => ids('2', '1'));
  const store = await renderWithStore(row);
  const preview = { id: '2', title: 'Pie 2', imageUrl: 'https://pies.example/2.jpg' } as never;
  await screen.findByText('Pie 1');
  await act(() => store.dispatch(setImportingRecipeLoading({ recipeId: '2', recipe: preview })));
  await fireEvent.press(screen.getByText('Pie 2'));
  expect(open).not.toHaveBeenCalled();

  await act(() => store.dispatch(setImportingRecipeLoading({ recipeId: '1', recipe: preview })));
  expect(screen.queryByText('Imported Recipes')).toBeNull();
});
