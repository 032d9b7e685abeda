import { screen, userEvent } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { QUERY_USER_RECIPES } from '../../recipes/catalog/recipeListsCatalog';
import PlanCategorySearchContainer from './PlanCategorySearchContainer';

jest.mock('../../recipeSearch/useOpenRecipe', () => ({ useOpenRecipe: () => () => {} }));

test('a search without results says so', async () => {
  answerTo(QUERY_USER_RECIPES).mockResolvedValue({ userRecipes: { edges: [], totalCount: 0 } });
  await renderWithStore(screenWith(PlanCategorySearchContainer, { route: {}, navigation: {} }));
  const field = screen.getByPlaceholderText('Search recipes');
  await userEvent.type(field, 'kohlrabi', { submitEditing: true });
  expect(await screen.findByText(`There aren't any recipes matching "kohlrabi"`)).toBeOnTheScreen();
});
