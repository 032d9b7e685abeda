import { NavigationService, type OpenedScreen } from '../core/navigation/navigationService';

export const importedRecipes = (collectionId?: string) =>
  [
    'RecipeCollectionContainer',
    { collection: { name: 'Imported', id: collectionId } },
  ] satisfies OpenedScreen;

/** Opens them in the current tab. */
export const openImportedRecipes = (collectionId?: string) =>
  NavigationService.navigate(...importedRecipes(collectionId));
