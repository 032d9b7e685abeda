import { useDispatch } from 'react-redux';
import { track } from '../core/analytics/track';
import { NavigationService } from '../core/navigation/navigationService';
import { shareRecipe } from '../recipes/shareRecipe';
import { addRecipeToShoppingList } from '../shopping/shoppingActions';
import type { ShownRecipe } from './recipeScreen';

/** What the buttons of the recipe screen do. */
export function useRecipeActions(recipe: ShownRecipe, scaleFactor: number) {
  const dispatch = useDispatch();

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

  const addToShoppingList = () =>
    dispatch(addRecipeToShoppingList({ recipeId: recipe.id, scaleFactor }));

  return { share, openSource, openPublisher, addToShoppingList };
}

export type RecipeActions = ReturnType<typeof useRecipeActions>;
