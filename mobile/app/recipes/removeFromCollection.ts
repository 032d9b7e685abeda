import { change } from '../core/data/change';
import { ToastService } from '../core/toast/toastService';
import { alert } from '../platform/controls/alert';
import { getImportedCollectionId } from './getImportedCollectionId';
import { RECIPE_IN_COLLECTION } from './recipeInCollection';

/**
 * Removes a recipe from a collection. Without a collection, it is removed from the imported
 * recipes, because recipes that are still being imported are also shown outside their collection.
 * Resolves as `change` does.
 */
export async function removeFromCollection(recipeId: string, from?: string) {
  const collectionId = from ?? (await getImportedCollectionId()) ?? '';
  return change(RECIPE_IN_COLLECTION, { recipeId, collectionId, isIn: false });
}

export const onRemoveFromCollectionPrompt = (recipe: { id: string }, collectionId?: string) => {
  const remove = async () => {
    const isRemoved = await removeFromCollection(recipe.id, collectionId);
    if (isRemoved) ToastService.showToast('The recipe has been removed');
  };
  return alert('', 'Are you sure you want to remove the recipe from this collection?', [
    { text: 'Yes, Remove', style: 'destructive', onPress: remove },
    { text: 'Cancel', style: 'cancel' },
  ]);
};
