import { change } from '../core/data/change';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_RECIPE_TO_SHOPPING_LIST_MUTATION,
  REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
} from '../shoppingList/catalog/shoppingListChangesCatalog';
import { removeRecipe } from '../shoppingList/listActions';
import { RECIPE_ON_LIST } from './recipeOnList';

jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

signInForEachTest();

test('a recipe that was put on the list twice and then removed is removed last', async () => {
  const sent: string[] = [];
  const add = answerTo(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION);
  add.mockRejectedValueOnce(OFFLINE).mockImplementation(async ({ scaleFactor }) => {
    sent.push(`added x${scaleFactor}`);
    return { addRecipeToShoppingList: { success: true } };
  });
  answerTo(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION).mockImplementation(async () => {
    sent.push('removed');
    return { deleteRecipeFromShoppingList: { success: true } };
  });
  for (const scaleFactor of [1, 2]) {
    change(RECIPE_ON_LIST, { recipeId: '5', title: 'Soup', scaleFactor });
  }
  removeRecipe('5');
  await pass(20_000);
  expect(sent).toEqual(['added x1', 'added x2', 'removed']);
});
