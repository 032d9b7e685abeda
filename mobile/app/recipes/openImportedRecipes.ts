import { cookNowToggled, filtersReset } from '../core/actions/recipeFilterActions';
import { NavigationService, type OpenedScreen } from '../core/navigation/navigationService';
import { appStore } from '../core/store/appStore';
import { openAboveMyRecipes, openMyRecipes } from './openMyRecipes';

const screenOf = (collectionId: string) =>
  [
    'RecipeCollectionContainer',
    { collection: { name: 'Imported', id: collectionId } },
  ] satisfies OpenedScreen;

/**
 * Returns the screen with the imported recipes. There is none if the id of their collection couldn't
 * be read: without an id, the screen would show all recipes.
 */
export const importedRecipes = (collectionId?: string) =>
  collectionId ? [screenOf(collectionId)] : [];

/** What was last filtered in any collection would hide the recipe that has just arrived. */
function showAllCollected() {
  appStore.dispatch(filtersReset('collectionRecipeFilter'));
  appStore.dispatch(cookNowToggled(false, 'collectionRecipeFilter'));
}

/** Opens them above the user's own recipes, where the new one is seen. */
export function openNewImport(collectionId?: string) {
  showAllCollected();
  openAboveMyRecipes(...importedRecipes(collectionId));
}

/** Opens them in the current tab, or else the user's own recipes. */
export function openImportedRecipes(collectionId?: string) {
  showAllCollected();
  if (collectionId) NavigationService.navigate(...screenOf(collectionId));
  else openMyRecipes();
}
