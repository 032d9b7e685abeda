import { CombinedGraphQLErrors } from '@apollo/client';
import { useEffect, useRef } from 'react';
import { useOnMount } from '../components/hooks/useOnMount';
import { useWhen } from '../components/hooks/useWhen';
import { logError } from '../core/logging/log';
import { NavigationService } from '../core/navigation/navigationService';
import { ToastService } from '../core/toast/toastService';
import { useUser } from '../core/user/useUser';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import { useRecipe } from '../recipes/catalog/useRecipe';

/** Opens the user's own unfinished recipe at the step where they left it. */
function goOnWithDraft(draft: Recipe) {
  const navFrom = 'unpublishedRecipe';
  NavigationService.goBack();
  if (draft.copiedFrom) {
    const params = { recipe: draft, cameFromCreateRecipeImage: true, navFrom };
    NavigationService.navigate('EditRecipeContainer', params);
  } else {
    const params = { recipeId: draft.id, navFrom, hideTabNav: true };
    NavigationService.navigate('ReviewIngredientsContainer', params);
  }
}

/**
 * Reads the recipe for its screen. A cached recipe is read again, because other people may have
 * rated it.
 */
export function useOpenedRecipe(id: string) {
  const { recipe, query } = useRecipe(id);
  useOnMount(() => {
    if (recipe) query.refetch().catch(logError);
  });

  // The server has an error of its own, after which a connection that comes back changes nothing.
  const isRefused = !recipe && CombinedGraphQLErrors.is(query.error);
  const hasFailed = !recipe && !!query.error && !isRefused;
  const hasShownToast = useRef(false);
  useEffect(() => {
    if (hasFailed && !hasShownToast.current) ToastService.showNetworkErrorToast();
    // Later attempts fail without another message.
    hasShownToast.current ||= hasFailed;
  }, [hasFailed]);

  const userId = useUser()?.id;
  const isOwn = !!userId && recipe?.publishedBy?.id === userId;
  const isDraft = isOwn && !recipe?.published;
  useWhen(isDraft, () => {
    if (recipe) goOnWithDraft(recipe);
  });

  return {
    recipe,
    isOwn,
    isMissing: recipe === null && !query.loading,
    tryAgain: isRefused ? query.refetch : undefined,
  };
}
