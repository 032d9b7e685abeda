import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as alerts from '../../platform/controls/alert';
import { BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION } from '../../recipes/catalog/recipeAuthoringCatalog';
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

test.each([
  ['was saved without an answer is not merged with itself', '8', [], ['200 g flour'], true],
  ['somebody else wrote meanwhile is merged', '9', [], ['200 g flour'], false],
  ['somebody else emptied meanwhile is merged', '10', ['1 egg'], [], false],
])('a list that %s', async (_, recipeId, before, theirs, isSaved) => {
  const goBack = jest.fn();
  const alert = jest.spyOn(alerts, 'alert').mockReset();
  const recipeWith = (...texts: string[]) => {
    const edges = texts.map(text => line(text, text, false));
    return { recipe: { id: recipeId, unfilteredRecipeingredientSet: { edges } } };
  };
  const read = answerTo(RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS, recipeWith(...before));
  const save = answerTo(BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION, {
    // An empty list accepts any text.
    bulkCreateOrUpdateRecipeIngredient: { success: isSaved || theirs.length === 0 },
  });
  save.mockRejectedValueOnce(OFFLINE);
  const route = { params: { recipeId, cameFromEditContainer: true } };
  const navigation = { goBack };
  await renderWithStore(screenWith(ReviewIngredientsContainer, { route, navigation }));
  await fireEvent.changeText(await screen.findByLabelText('Ingredient List'), '200 g\nflour');
  await fireEvent.press(screen.getByLabelText('Next'));
  await fireEvent.press(await screen.findByText('Retry'));
  read.mockResolvedValue(recipeWith(...theirs));
  await fireEvent.press(screen.getByLabelText('Next'));
  await screen.findByLabelText('Ingredient List');
  expect([goBack.mock.calls.length, alert.mock.calls.length]).toEqual(isSaved ? [1, 0] : [0, 1]);
});
