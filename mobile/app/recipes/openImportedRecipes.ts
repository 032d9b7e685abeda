import { NavigationService } from '../core/navigation/navigationService';

export const openImportedRecipes = (collectionId?: string) =>
  NavigationService.navigate('RecipeCollectionContainer', {
    collection: { name: 'Imported', id: collectionId },
  });
