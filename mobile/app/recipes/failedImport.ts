import { client } from '../core/graphql/client';
import { NavigationService } from '../core/navigation/navigationService';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { alert } from '../platform/alert';
import { DELETE_FROM_RECIPE_COLLECTION_MUTATION } from './catalog/recipeCollectionsCatalog';
import { getImportedCollectionId } from './getImportedCollectionId';

async function deleteFailedImport(recipeId: string, recipeCollectionId?: string) {
  try {
    const collectionId = recipeCollectionId ?? (await getImportedCollectionId());
    if (!collectionId) throw new Error('There is no collection of imported recipes');
    const { data } = await client.mutate({
      mutation: DELETE_FROM_RECIPE_COLLECTION_MUTATION,
      variables: { recipeId, collectionId },
    });
    expectSuccess(data?.deleteFromRecipeCollection);
  } catch (error) {
    showFailure(error);
  }
}

/** Asks what to do with a recipe that could not be read from its photo or page. */
export const offerToImportAgain = (recipeId: string, recipeCollectionId?: string) => {
  const remove = () => deleteFailedImport(recipeId, recipeCollectionId);
  return alert('This recipe failed to import', 'Do you want to try again?', [
    {
      text: 'Try again',
      onPress: () => {
        remove();
        NavigationService.navigate('ImportRecipeFromImageContainer', { hideTabNav: true });
      },
    },
    { text: 'Nope, delete it', onPress: remove, style: 'cancel' },
  ]);
};
