import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { refetchQuerySilent } from '../../core/data/read';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import {
  CREATE_RECIPE_MUTATION,
  BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION as SAVE_DIRECTIONS,
  BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION as SAVE_INGREDIENTS,
} from '../../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS as LISTS } from '../../recipes/catalog/recipesCatalog';
import CreateRecipeAddStepContainerV2 from '../screens/CreateRecipeAddStepContainerV2';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

const FLOUR = { node: { id: '1', section: null, rawIngredientString: '2 cups flour' } };

test('what was written for a recipe that somebody deletes can be saved as a new one', async () => {
  const opened = jest.spyOn(NavigationService, 'openAbove').mockReturnValue();
  // The page from which it was imported had a longer title than people can type.
  const title = `Bread ${'o'.repeat(100)}`;
  const recipe = { id: '7', title, unfilteredRecipeingredientSet: { edges: [FLOUR] } };
  answerTo(LISTS, { recipe });
  const route = { params: { recipe: { id: '7' } } };
  await renderWithStore(screenWith(CreateRecipeAddStepContainerV2, { route }));
  await fireEvent.changeText(await screen.findByLabelText('Direction List'), 'Knead for an hour');

  answerTo(LISTS, { recipe: null });
  await act(() => refetchQuerySilent(LISTS, { id: '7' }));
  expect(screen.getByText('Knead for an hour')).toBeTruthy();

  const create = answerTo(CREATE_RECIPE_MUTATION, {
    createRecipe: { success: true, recipe: { id: '8' } },
  });
  const ingredients = answerTo(SAVE_INGREDIENTS, {
    bulkCreateOrUpdateRecipeIngredient: { success: true },
  });
  const directions = answerTo(SAVE_DIRECTIONS, {
    bulkCreateOrUpdateRecipeDirection: { success: true },
  });
  await fireEvent.press(screen.getByText('Save as New Recipe'));
  await act(settled);
  expect(create).toHaveBeenCalledWith({ title: 'Bread' });
  expect(ingredients).toHaveBeenCalledWith(
    expect.objectContaining({ recipeId: '8', rawIngredientListString: 'Bread\n\n2 cups flour' }),
  );
  expect(directions).toHaveBeenCalledWith(
    expect.objectContaining({
      recipeId: '8',
      rawDirectionListString: 'Bread\n\nKnead for an hour',
    }),
  );
  expect(opened).toHaveBeenCalledTimes(1);
});
