import { login } from '../../core/actions/sessionActions';
import { answerTo } from '../../core/data/testing';
import { pass, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import {
  addRecipeToShoppingList,
  removeRecipeFromShoppingList,
} from '../../shoppingList/shoppingActions';
import { recipeOnListFlow } from './recipeOnListFlows';

const remove = answerTo(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION, {
  deleteRecipeFromShoppingList: { success: true },
});
const offered = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();

const store = startFlow(recipeOnListFlow);
store.dispatch(login());

const openSheet = () => {
  const { modalVisible, content } = store.getState().modal.optionsModal;
  return modalVisible && (content as { props: object }).props;
};

jest.useFakeTimers({ doNotFake: ['setImmediate'] });

test('a double tap removes a recipe from the list once, and "Undo" prevents the removal', async () => {
  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  expect(offered).toHaveBeenCalledTimes(1);
  offered.mock.calls[0][2]();
  await pass(5000);
  expect(remove).not.toHaveBeenCalled();

  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  await pass(5000);
  expect(remove).toHaveBeenCalledWith(expect.objectContaining({ recipeId: '5' }));
});

test('adding a recipe asks which ingredients are needed', () => {
  store.dispatch(addRecipeToShoppingList({ recipeId: '5', scaleFactor: 1.5 }));
  expect(openSheet()).toMatchObject({ recipe: { id: '5' }, scaleFactor: 1.5 });
});
