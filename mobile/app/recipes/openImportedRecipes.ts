import { NavigationService, type OpenedScreen } from '../core/navigation/navigationService';
import { openMyRecipes } from './openMyRecipes';

const screenOf = (collectionId: string) =>
  [
    'RecipeCollectionContainer',
    { collection: { name: 'Imported', id: collectionId } },
  ] satisfies OpenedScreen;

/**
 * Returns the screen with the imported recipes. There is none if the household has hidden their
 * collection or its id couldn't be read: without an id, the screen would show all recipes.
 */
export const importedRecipes = (collectionId?: string) =>
  collectionId ? [screenOf(collectionId)] : [];

/** Opens them in the current tab, or else the user's own recipes. */
export function openImportedRecipes(collectionId?: string) {
  if (collectionId) NavigationService.navigate(...screenOf(collectionId));
  else openMyRecipes();
}
