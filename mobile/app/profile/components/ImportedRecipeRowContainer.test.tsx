import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/common/testing';
import { answerTo } from '../../core/graphql/testing';
import { RECIPES_FOR_FILTERED_SET_QUERY } from '../../recipes/catalog/recipeListsCatalog';
import { setImportingRecipeLoading } from '../../recipes/recipeState';
import { ImportedRecipeRowContainer } from './ImportedRecipeRowContainer';

const readRecipes = answerTo(RECIPES_FOR_FILTERED_SET_QUERY);

test('a recipe that is still being imported is shown in the row, but can’t be opened', async () => {
  const ids = (...all: string[]) => ({
    recipesForFilteredRecipeSet: { edges: all.map(id => ({ node: { id, title: `Pie ${id}` } })) },
  });
  const open = jest.fn();
  const row = <ImportedRecipeRowContainer index={0} navToRecipeDetail={open} viewingUserId="1" />;
  readRecipes.mockImplementation(async () => ids('2', '1'));
  const store = await renderWithStore(row);
  const preview = { id: '2', title: 'Pie 2', imageUrl: 'https://pies.example/2.jpg' } as never;
  await screen.findByText('Pie 1');
  await act(() => store.dispatch(setImportingRecipeLoading({ recipeId: '2', recipe: preview })));
  await fireEvent.press(screen.getByText('Pie 2'));
  expect(open).not.toHaveBeenCalled();

  await act(() => store.dispatch(setImportingRecipeLoading({ recipeId: '1', recipe: preview })));
  expect(screen.queryByText('Imported Recipes')).toBeNull();
});
