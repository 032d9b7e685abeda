import { login } from '../../core/actions';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import {
  addRecipeToShoppingList,
  removeRecipeFromShoppingList,
} from '../../shoppingList/shoppingActions';
import { recipeOnListFlow } from './recipeOnListFlows';

const remove = answerTo(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION);
const answerWith = (success: boolean) => ({ deleteRecipeFromShoppingList: { success } });

const shown: string[] = [];
jest.spyOn(ToastService, 'showToast').mockImplementation(text => {
  shown.push(text);
});
jest.spyOn(ToastService, 'showNetworkErrorToast').mockImplementation(() => {
  shown.push('no connection');
});
let undo = () => {};
jest.spyOn(ToastService, 'showToastWithAction').mockImplementation((text, button, onPress) => {
  shown.push(`${text} [${button}]`);
  undo = onPress;
});

const store = startFlow(recipeOnListFlow);
store.dispatch(login());

const openSheet = () => {
  const { modalVisible, content } = store.getState().modal.optionsModal;
  return modalVisible && (content as { props: object }).props;
};

beforeEach(() => {
  shown.length = 0;
  remove.mockClear();
});

test.each([
  [true, 'The recipe was removed from your shopping list [Undo]'],
  [false, 'Could not remove the recipe from your shopping list'],
])('a removal with success %s is told, and sent once for two taps', async (success, text) => {
  remove.mockResolvedValue(answerWith(success));
  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  await settled();
  expect(remove.mock.calls).toEqual([[{ recipeId: '5' }]]);
  expect(shown).toEqual([text]);
});

test('after a lost connection the recipe can be removed again', async () => {
  remove.mockRejectedValueOnce(OFFLINE).mockResolvedValueOnce(answerWith(true));
  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  await settled();
  store.dispatch(removeRecipeFromShoppingList({ recipeId: '5' }));
  await settled();
  expect(shown).toEqual(['no connection', 'The recipe was removed from your shopping list [Undo]']);
});

test('adding asks what is needed, also when a removal is undone', async () => {
  store.dispatch(addRecipeToShoppingList({ recipeId: '5', scaleFactor: 1.5 }));
  expect(openSheet()).toMatchObject({ recipe: { id: '5' }, scaleFactor: 1.5 });
  undo();
  expect(openSheet()).toMatchObject({ recipe: { id: '5' }, scaleFactor: undefined });
});
