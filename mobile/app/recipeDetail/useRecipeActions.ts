import { track } from '../core/analytics/track';
import { NavigationService } from '../core/navigation/navigationService';
import { onAddToShoppingList } from '../recipes/addRecipeTo';
import { shareRecipe } from '../recipes/shareRecipe';
import type { ShownRecipe } from './recipeScreen';

/** What the buttons of the recipe screen do. */
export function useRecipeActions(recipe: ShownRecipe, scaleFactor: number) {
  const share = () => {
    shareRecipe(recipe);
    track('SHARE', { content: 'recipe', medium: 'url', identifier: recipe.id });
  };

  const openSource = () => NavigationService.navigate('RecipeWebView', { recipe });

  function openPublisher() {
    const { publishedBy, publisher } = recipe;
    if (publishedBy) {
      const socialProfileUserId = publishedBy.id;
      NavigationService.pushStack('SocialProfileContainer', { socialProfileUserId });
    } else if (publisher) {
      NavigationService.navigate('PublisherRecipeListContainer', { publisher });
    }
  }

  const addition = { recipe, scaledRecipeServings: { [recipe.id]: scaleFactor } };
  const addToShoppingList = () =>
    onAddToShoppingList({ ...addition, location: 'Add Missing Items to List' });

  return { share, openSource, openPublisher, openAddTo: addToShoppingList, addToShoppingList };
}

export type RecipeActions = ReturnType<typeof useRecipeActions>;
