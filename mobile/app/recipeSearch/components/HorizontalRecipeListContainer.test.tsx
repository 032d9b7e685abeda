import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { renderWithStore } from '../../components/common/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import {
  FILTERED_RECIPE_SET_QUERY,
  RECIPES_FOR_FILTERED_SET_QUERY,
} from '../../recipes/catalog/recipeListsCatalog';
import { HorizontalRecipeListContainer } from './HorizontalRecipeListContainer';

jest.mock('../useOpenRecipe', () => ({ useOpenRecipe: () => () => {} }));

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

test('further rows come when the end of the screen is near, and empty ones do not show', async () => {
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
