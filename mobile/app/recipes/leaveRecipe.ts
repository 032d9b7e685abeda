import { closeScreen } from '../core/navigation/closeScreen';
import { getScreensOnStack } from '../core/navigation/navigationState';

/**
 * Closes all screens about the recipe in the current tab, such as the steps in which it was
 * written.
 */
export function leaveRecipe(recipeId: string) {
  for (const screen of getScreensOnStack()) {
    const params = screen.params as { recipe?: { id: string }; recipeId?: string } | undefined;
    if ((params?.recipe?.id ?? params?.recipeId) === recipeId) closeScreen(screen);
  }
}
