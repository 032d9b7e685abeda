import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import {
  SHOPPING_LIST_QUERY,
  SHOPPING_LIST_RECIPE_ITEMS_QUERY,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { selectRecipe } from '../../shoppingList/shoppingState';
import { ShoppingListItemsList } from './ShoppingListItemsList';

test('a recipe stays open when its last ingredient is left out, so that it can be put back', async () => {
  answerTo(SHOPPING_LIST_QUERY, { shoppingList: null });
  const eggs = { id: '7', title: 'eggs', onTheList: false, deleted: false, recipeIngredient: null };
  answerTo(SHOPPING_LIST_RECIPE_ITEMS_QUERY, {
    shoppingListRecipeItems: { edges: [{ node: eggs }] },
  });
  const recipe = { id: '5', title: 'Omelet', imageFile: null };
  const listed = { node: { id: '1', scaleFactor: 1, onTheListItemsCount: 0, recipe } };
  const store = await renderWithStore(
    screenWith(ShoppingListItemsList, { shoppingListItems: [], shoppingListRecipes: [listed] }),
  );
  expect(screen.getByText('Add an item')).toBeTruthy();
  await act(async () => {
    store.dispatch(selectRecipe({ recipe: { ...recipe, slRecipeId: '1' } as never }));
    await settled();
  });
  expect(screen.getByText('1 NOT ON YOUR LIST')).toBeTruthy();
  await fireEvent.press(screen.getByLabelText(/^Omelet/));
  expect(screen.getByText('Add an item')).toBeTruthy();
});
