import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/graphql/testing';
import { RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS } from '../../recipes/catalog/recipesCatalog';
import ReviewIngredientsContainer from './ReviewIngredientsContainer';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

const line = (id: string, rawIngredientString: string, isDoubtful: boolean) => ({
  node: { id, rawIngredientString, isDoubtful },
});

test('lines that were hard to read are named until the user corrects them', async () => {
  const edges = [line('1', '14 cup flour', true), line('2', '2 eggs', false)];
  answerTo(RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS, {
    recipe: { id: '7', unfilteredRecipeingredientSet: { edges } },
  });
  const route = { params: { recipeId: '7' } };
  await renderWithStore(screenWith(ReviewIngredientsContainer, { route }));
  await screen.findByText('14 cup flour');
  expect(screen.queryByText('2 eggs')).toBeNull();
  const field = screen.getByLabelText('Ingredient List');
  await fireEvent.changeText(field, '1/4 cup flour\n\n2 eggs');
  expect(screen.queryByText(/hard to read/)).toBeNull();
});
