import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { QUERY_CORE_INGREDIENTS } from '../../products/catalog/ingredientsCatalog';
import SelectDislikedIngredientsContainer from './SelectDislikedIngredientsContainer';

const mustard = { node: { id: '1', name: 'mustard', isRecipeIngredient: true } };

test('what was typed before the ingredients arrive is found when they do', async () => {
  const { promise: ingredients, resolve: arrive } = Promise.withResolvers<object>();
  answerTo(QUERY_CORE_INGREDIENTS).mockReturnValue(ingredients);
  await renderWithStore(screenWith(SelectDislikedIngredientsContainer, { route: {} }));
  const field = screen.getByPlaceholderText('Ingredient name');
  await fireEvent.changeText(field, 'mus');
  await fireEvent(field, 'submitEditing');
  arrive({ allIngredients: { edges: [mustard] } });
  await act(settled);
  screen.getByText('Mustard');
});

test('an ingredient filters the recipes until the user presses "Undo"', async () => {
  answerTo(QUERY_CORE_INGREDIENTS, { allIngredients: { edges: [mustard] } });
  const offer = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();
  const store = await renderWithStore(
    screenWith(SelectDislikedIngredientsContainer, { route: {} }),
  );
  const disliked = () => store.getState().recipeFilter.dislikedIngredientsFilters;
  await fireEvent.changeText(screen.getByPlaceholderText('Ingredient name'), 'mus');
  await fireEvent.press(await screen.findByText('Mustard'));
  expect(disliked()).toEqual(['mustard']);
  expect(screen.queryByText('Mustard')).toBeNull();

  const [, , undo] = offer.mock.lastCall ?? [];
  await act(() => undo?.());
  expect(disliked()).toEqual([]);
  screen.getByText('Mustard');
});
