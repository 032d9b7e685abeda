import { call, takeEvery } from 'typed-redux-saga';
import { loadSheetLater } from '../../components/common/loadSheetLater';
import { client } from '../../core/graphql/client';
import { openSheet } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import {
  ADD_RECIPE_TO_SHOPPING_LIST,
  addRecipeToShoppingList,
  REMOVE_RECIPE_FROM_SHOPPING_LIST,
  type removeRecipeFromShoppingList,
} from '../../shoppingList/shoppingActions';
import { setOnShoppingListOptimistic } from '../addRecipeTo';
import type { AddRecipeToShoppingListModalProps } from '../components/AddRecipeToShoppingListModal';

const AddRecipeToShoppingListModal = loadSheetLater<AddRecipeToShoppingListModalProps>(
  'AddRecipeToShoppingListModal',
  async () =>
    (await import('../components/AddRecipeToShoppingListModal')).AddRecipeToShoppingListModal,
);

/** What of a recipe goes on the list is always the user's choice, also for one that is on it. */
function chooseTask({ payload }: ReturnType<typeof addRecipeToShoppingList>) {
  const { recipeId, scaleFactor } = payload;
  openSheet(<AddRecipeToShoppingListModal recipe={{ id: recipeId }} scaleFactor={scaleFactor} />);
}

/** Recipes whose removal is under way: a second tap doesn't remove them twice. */
const leaving = new Set<string>();

function* removeTask({ payload: { recipeId } }: ReturnType<typeof removeRecipeFromShoppingList>) {
  if (leaving.has(recipeId)) return;
  leaving.add(recipeId);
  try {
    const { data } = yield* call(() =>
      client.mutate({
        mutation: REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
        variables: { recipeId },
      }),
    );
    if (data?.deleteRecipeFromShoppingList.success) {
      setOnShoppingListOptimistic({ recipeId, isOnShoppingList: false });
      ToastService.showToastWithAction(
        'The recipe was removed from your shopping list',
        'Undo',
        () => appStore.dispatch(addRecipeToShoppingList({ recipeId })),
      );
    } else {
      ToastService.showToast('Could not remove the recipe from your shopping list');
    }
  } catch (error) {
    showFailure(error);
  } finally {
    leaving.delete(recipeId);
  }
}

export function* recipeOnListFlow() {
  yield* takeEvery(ADD_RECIPE_TO_SHOPPING_LIST, chooseTask);
  yield* takeEvery(REMOVE_RECIPE_FROM_SHOPPING_LIST, removeTask);
}
