import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { DELETE_RECIPE_MUTATION } from '../../recipes/catalog/recipeChangesCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import EditRecipeContainer from './EditRecipeContainer';

const mockNavigation = { goBack: jest.fn() };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => mockNavigation,
  useIsFocused: () => true,
}));

test('a remix is deleted if the user leaves before it has loaded', async () => {
  answerTo(USER_QUERY);
  const remove = answerTo(DELETE_RECIPE_MUTATION, { deleteRecipe: { success: true } });
  const { promise: isRead, resolve: answer } = Promise.withResolvers<void>();
  answerTo(RECIPE_QUERY).mockImplementation(async () => {
    await isRead;
    return { recipe: { id: '7', published: false } };
  });
  const route = { params: { recipe: { id: '7' }, remix: true } };
  await renderWithStore(screenWith(EditRecipeContainer, { navigation: mockNavigation, route }));
  await fireEvent.press(screen.getByLabelText('Back'));
  expect(mockNavigation.goBack).toHaveBeenCalled();
  await act(async () => answer());
  await waitFor(() => expect(remove).toHaveBeenCalledWith({ recipeId: '7' }));
});
