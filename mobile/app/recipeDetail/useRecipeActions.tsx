import { useRoute } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { LoadingModal } from '../components/sheets/LoadingModal';
import { track } from '../core/analytics/track';
import { send } from '../core/data/send';
import { closeScreen } from '../core/navigation/closeScreen';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import { ToastService } from '../core/toast/toastService';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import { onAddToShoppingList } from '../recipes/addRecipeTo';
import {
  COPY_RECIPE_MUTATION,
  DELETE_RECIPE_IMPORT_MUTATION,
} from '../recipes/catalog/recipeChangesCatalog';
import { onAddToCollections } from '../recipes/onAddToCollections';
import { getRecipeState } from '../recipes/recipeState';
import { AddRecipeToModal } from './components/AddRecipeToModal';
import { RecipeOptionsModal } from './components/RecipeOptionsModal';
import type { ShownRecipe } from './recipeScreen';
import { shareRecipe } from './shareRecipe';

function openPublisher({ publishedBy, publisher, publisherUrl }: ShownRecipe) {
  if (publishedBy) {
    const socialProfileUserId = publishedBy.id;
    NavigationService.pushStack('SocialProfileContainer', { socialProfileUserId });
  } else if (publisher || publisherUrl) {
    NavigationService.navigate('PublisherRecipeListContainer', { publisher, publisherUrl });
  }
}

/** Creates a copy that belongs to the user, and opens it for editing. */
async function remixRecipe(recipeId: string) {
  const closeSheet = openSheet(<LoadingModal text="COPYING RECIPE..." />);
  const copy = (await send(COPY_RECIPE_MUTATION, { recipeId }))?.recipe;
  if (copy) {
    const params = { recipe: copy, remix: true, hideTabNav: true };
    NavigationService.navigate('EditRecipeContainer', params);
  }
  closeSheet();
}

/** Returns the actions of the buttons on the recipe screen. */
export function useRecipeActions(recipe: ShownRecipe) {
  const route = useRoute();
  // Without servings that the user has chosen here, those on the shopping list stay.
  const { scaledRecipeServings } = useSelector(getRecipeState);

  const share = () => {
    shareRecipe(recipe);
    track('SHARE', { content: 'recipe', medium: 'url', identifier: recipe.id });
  };

  const remix = () => remixRecipe(recipe.id);

  const openSource = () => NavigationService.navigate('RecipeWebView', { recipe });

  const addToShoppingList = () =>
    onAddToShoppingList({
      recipe,
      scaledRecipeServings,
      location: 'Add Missing Items to List',
    });

  const edit = () =>
    NavigationService.navigate('EditRecipeContainer', { recipe, hideTabNav: true });

  async function deleteImport() {
    if (!(await send(DELETE_RECIPE_IMPORT_MUTATION, { recipeId: recipe.id }))) return;
    closeScreen(route);
    ToastService.showToast('The recipe was deleted from your imports.');
  }

  const openAddTo = () =>
    openSheet(
      <AddRecipeToModal
        location="detail_screen_action_button"
        recipe={recipe}
        scaledRecipeServings={scaledRecipeServings}
      />,
    );

  const save = () => {
    triggerHapticFeedback();
    onAddToCollections({ recipe, location: 'detail_screen_header' });
  };

  const openOptions = () =>
    openSheet(
      <RecipeOptionsModal
        navToRecipeWebview={openSource}
        onDeleteImport={deleteImport}
        onRemix={remix}
        onShare={share}
        recipe={recipe}
      />,
    );

  return {
    share,
    save,
    openSource,
    openPublisher: () => openPublisher(recipe),
    openAddTo,
    openOptions,
    addToShoppingList,
    edit,
    remix,
  };
}

export type RecipeActions = ReturnType<typeof useRecipeActions>;
