import { client } from '../core/graphql/client';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { alert } from '../platform/alert';
import { DELETE_FROM_RECIPE_COLLECTION_MUTATION } from './catalog/recipeCollectionsCatalog';
import { getImportedCollectionId } from './getImportedCollectionId';

async function removeFromCollection(recipeId: string, collectionId?: string) {
  try {
    // A recipe that is still being imported is shown outside its collection too.
    const from = collectionId ?? (await getImportedCollectionId());
    const { data } = await client.mutate({
      mutation: DELETE_FROM_RECIPE_COLLECTION_MUTATION,
      variables: { recipeId, collectionId: from ?? '' },
    });
    expectSuccess(data?.deleteFromRecipeCollection);
    ToastService.showToast('The recipe has been removed');
  } catch (error) {
    showFailure(error);
  }
}

export const onRemoveFromCollectionPrompt = (recipe: { id: string }, collectionId?: string) =>
  alert('', 'Are you sure you want to remove the recipe from this collection?', [
    {
      text: 'Yes, Remove',
      style: 'destructive',
      onPress: () => removeFromCollection(recipe.id, collectionId),
    },
    { text: 'Cancel', style: 'cancel' },
  ]);
