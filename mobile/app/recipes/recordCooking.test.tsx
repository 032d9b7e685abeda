import { sendChanges } from '../core/data/connection';
import { answerTo, OFFLINE } from '../core/data/testing';
import { settled, startFlow } from '../core/store/testing';
import { COOKED_RECIPE_MUTATION } from './catalog/cookedRecipesCatalog';
import { recordCooking } from './recordCooking';

test('without a connection, the question about the pantry comes, and the cooking is sent later', async () => {
  const save = answerTo(COOKED_RECIPE_MUTATION, { cookedRecipeMutation: { cookedRecipe: {} } });
  save.mockRejectedValueOnce(OFFLINE);
  const store = startFlow(function* idle() {});
  recordCooking({ id: '3', coreIngredientIdList: ['1'] });
  expect(store.getState().modal.optionsModal.modalVisible).toBe(true);
  await settled();
  await sendChanges();
  expect(save).toHaveBeenCalledTimes(2);
  expect(save).toHaveBeenLastCalledWith(
    expect.objectContaining({ recipeId: '3', confirmed: true }),
  );
});
