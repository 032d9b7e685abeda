import { takeEvery } from 'typed-redux-saga';
import { lazySheet } from '../../components/sheets/lazySheet';
import { openSheet } from '../../core/sheets';
import { removeRecipe } from '../../shoppingList/listActions';
import {
  ADD_RECIPE_TO_SHOPPING_LIST,
  type addRecipeToShoppingList,
  REMOVE_RECIPE_FROM_SHOPPING_LIST,
  type removeRecipeFromShoppingList,
} from '../../shoppingList/shoppingActions';

const AddRecipeToShoppingListModal = lazySheet(
  'AddRecipeToShoppingListModal',
  () => import('../components/AddRecipeToShoppingListModal'),
);

/** Asks which ingredients to buy, even if the recipe is already on the shopping list. */
function chooseTask({ payload }: ReturnType<typeof addRecipeToShoppingList>) {
  const { recipeId, scaleFactor } = payload;
  openSheet(<AddRecipeToShoppingListModal recipe={{ id: recipeId }} scaleFactor={scaleFactor} />);
}

export function* recipeOnListFlow() {
  yield* takeEvery(ADD_RECIPE_TO_SHOPPING_LIST, chooseTask);
  yield* takeEvery(
    REMOVE_RECIPE_FROM_SHOPPING_LIST,
    ({ payload }: ReturnType<typeof removeRecipeFromShoppingList>) =>
      removeRecipe(payload.recipeId),
  );
}
