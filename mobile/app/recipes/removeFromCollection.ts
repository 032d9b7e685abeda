import { request } from '../core/graphql/send';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { alert } from '../platform/controls/alert';
import { DELETE_FROM_RECIPE_COLLECTION_MUTATION } from './catalog/recipeCollectionsCatalog';
import { getImportedCollectionId } from './getImportedCollectionId';

/**
 * Removes a recipe from a collection. Without a collection, it is removed from the imported
 * recipes, because recipes that are still being imported are also shown outside their collection.
 */
export async function removeFromCollection(recipeId: string, collectionId?: string) {
  const from = collectionId ?? (await getImportedCollectionId());
  expectSuccess(
    await request(DELETE_FROM_RECIPE_COLLECTION_MUTATION, { recipeId, collectionId: from ?? '' }),
  );
}

export const onRemoveFromCollectionPrompt = (recipe: { id: string }, collectionId?: string) => {
  const remove = () =>
    removeFromCollection(recipe.id, collectionId).then(
      () => ToastService.showToast('The recipe has been removed'),
      showFailure,
    );
  return alert('', 'Are you sure you want to remove the recipe from this collection?', [
    { text: 'Yes, Remove', style: 'destructive', onPress: remove },
    { text: 'Cancel', style: 'cancel' },
  ]);
};
