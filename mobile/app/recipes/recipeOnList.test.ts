import { change } from '../core/data/change';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { UNITS_QUERY } from '../shoppingList/catalog/shoppingListCatalog';
import {
  ADD_RECIPE_TO_SHOPPING_LIST_MUTATION,
  REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
} from '../shoppingList/catalog/shoppingListChangesCatalog';
import { learnFoodAndUnits } from '../shoppingList/foodOnList';
import { removeRecipe } from '../shoppingList/listActions';
import { getShoppingListItemQuantity, groupSlItems } from '../shoppingList/listItems';
import { additionOfRecipe, RECIPE_ON_LIST } from './recipeOnList';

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

test('two lines with handfuls of one food are counted before they are saved, and not weighed', async () => {
  const handful = { id: '1', name: 'handful', pluralName: 'handfuls', unitType: null };
  answerTo(UNITS_QUERY, { units: { edges: [{ node: handful }] } });
  await learnFoodAndUnits();
  const cilantro = (id: string) => ({
    node: {
      id,
      rawIngredientString: `1 handful cilantro for step ${id}`,
      titleOnList: 'cilantro',
      unitName: 'handful',
      unitType: 'MASS',
      imperialUnitQuantity: 1,
      quantityInGramsOrMl: 8,
      coreIngredient: { id: '7' },
    },
  });
  const salsa = {
    id: '5',
    title: 'Salsa',
    recipeingredientSet: { edges: [cilantro('1'), cilantro('2')] },
  };
  const { items = [] } = additionOfRecipe(salsa as never, ['1', '2'], 1);
  const [row] = groupSlItems(items.map(node => ({ node }))).ingredients.values();
  expect(getShoppingListItemQuantity({ ...row, unit: 'gram' })).toBe('2 handfuls');
});
