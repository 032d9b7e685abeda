import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { renderWithStore } from '../../components/common/testing';
import { answerTo } from '../../core/graphql/testing';
import {
  FILTERED_RECIPE_SET_QUERY,
  RECIPES_FOR_FILTERED_SET_QUERY,
} from '../../recipes/catalog/recipeListsCatalog';
import { RecipesWithIngredient } from './RecipesWithIngredient';

jest.mock('../../recipeSearch/useOpenRecipe', () => ({ useOpenRecipe: () => () => {} }));

const readSets = answerTo(FILTERED_RECIPE_SET_QUERY);
const readRecipes = answerTo(RECIPES_FOR_FILTERED_SET_QUERY);

function ScrolledScreen() {
  const [isEndNear, setIsEndNear] = useState(false);
  return (
    <>
      <Text onPress={() => setIsEndNear(true)}>scroll</Text>
      <RecipesWithIngredient isEndNear={isEndNear} name="basil" />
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
