import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import * as closing from '../../core/navigation/closeScreen';
import * as navigation from '../../core/navigation/navigationState';
import { appStore } from '../../core/store/appStore';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import { printPage } from '../../platform/otherApps/print';
import { DELETE_RECIPE_MUTATION } from '../../recipes/catalog/recipeChangesCatalog';
import { ConfirmDeleteRecipeModal } from '../../recipes/components/ConfirmDeleteRecipeModal';
import { setScaledRecipeServings } from '../../recipes/recipeState';
import { RecipeOptionsModal } from './RecipeOptionsModal';

jest.mock('../../platform/otherApps/print', () => ({ printPage: jest.fn() }));

const soup = { id: '7', title: 'Leek Soup' };
const [rosa, ben] = [{ id: '1' }, { id: '2' }];
const original = { id: '3', title: 'Soup' };

test.each([
  ["one's own asks first", { publishedBy: rosa, recipeImportId: '7' }, 'asks'],
  ["another's can't be deleted, nor their copy", { publishedBy: ben, copiedFrom: original }, ''],
  ["a housemate's import goes at once", { publishedBy: ben, recipeImportId: '7' }, 'goes'],
  ['nobody owns what nobody published', {}, ''],
])('%s', async (_, details, outcome) => {
  knowRosa();
  const deleteImport = jest.fn();
  const recipe = { ...soup, ...details } as never;
  const store = await renderWithStore(
    <RecipeOptionsModal onDeleteImport={deleteImport} recipe={recipe} />,
  );
  const deletion = screen.queryByText('Delete');
  expect(!!deletion).toBe(!!outcome);
  if (deletion) await fireEvent.press(deletion);
  expect(deleteImport).toHaveBeenCalledTimes(outcome === 'goes' ? 1 : 0);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(outcome === 'asks');
});

test('a deletion closes the screens about the recipe; a refused one shows the reason', async () => {
  const [list, step, editor] = [
    { key: 'list', name: 'RecipeSearchContainer' },
    { key: 'step', name: 'CreateRecipeMetaContainer', params: { recipe: soup } },
    { key: 'editor', name: 'EditRecipeContainer', params: { recipe: soup } },
  ];
  jest.spyOn(navigation, 'getScreensOnStack').mockReturnValue([list, step, editor]);
  const closed = jest.spyOn(closing, 'closeScreen').mockReturnValue();
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const answer = answerTo(DELETE_RECIPE_MUTATION, {
    deleteRecipe: { success: false, message: 'Not yours' },
  });
  await renderWithStore(<ConfirmDeleteRecipeModal recipe={soup} />);
  await fireEvent.press(screen.getByText('Yes, delete this recipe'));
  expect(told).toHaveBeenCalledWith('Not yours');
  expect(closed).not.toHaveBeenCalled();
  answer.mockResolvedValue({ deleteRecipe: { success: true } });
  await fireEvent.press(screen.getByText('Yes, delete this recipe'));
  await waitFor(() => expect(closed.mock.calls).toEqual([[step], [editor]]));
});

test('the recipe is printed, bought and planned for the servings that its screen shows', async () => {
  const recipe = { ...soup, servings: 4 } as never;
  const store = await renderWithStore(<RecipeOptionsModal recipe={recipe} />);
  await act(() => store.dispatch(setScaledRecipeServings({ recipeId: soup.id, scaleFactor: 1.5 })));
  await fireEvent.press(screen.getByText('Print'));
  expect(jest.mocked(printPage).mock.lastCall?.[0]).toContain('Servings: 6');
  const dispatch = jest.spyOn(appStore, 'dispatch');
  for (const way of ['Add to shopping list', 'Add to meal plan']) {
    await fireEvent.press(screen.getByText(way));
    expect(dispatch.mock.lastCall).toMatchObject([{ payload: { scaleFactor: 1.5 } }]);
  }
});
