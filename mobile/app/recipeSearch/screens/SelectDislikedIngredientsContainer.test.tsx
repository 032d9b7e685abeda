import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { QUERY_CORE_INGREDIENTS } from '../../products/catalog/ingredientsCatalog';
import SelectDislikedIngredientsContainer from './SelectDislikedIngredientsContainer';

test('what was typed before the ingredients arrive is found when they do', async () => {
  const { promise: ingredients, resolve: arrive } = Promise.withResolvers<object>();
  answerTo(QUERY_CORE_INGREDIENTS).mockReturnValue(ingredients);
  await renderWithStore(screenWith(SelectDislikedIngredientsContainer, { route: {} }));
  await fireEvent.changeText(screen.getByPlaceholderText('Ingredient name'), 'mus');
  const mustard = { node: { id: '1', name: 'mustard', isRecipeIngredient: true } };
  arrive({ allIngredients: { edges: [mustard] } });
  await act(settled);
  screen.getByText('Mustard');
});
