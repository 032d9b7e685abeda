import { NavigationService } from '../core/navigation/navigationService';
import { alert } from '../platform/controls/alert';
import { removeFromCollection } from './removeFromCollection';

/** Asks what to do with a recipe whose import has failed. */
export const offerToImportAgain = (recipeId: string, recipeCollectionId?: string) => {
  const remove = () => removeFromCollection(recipeId, recipeCollectionId);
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
