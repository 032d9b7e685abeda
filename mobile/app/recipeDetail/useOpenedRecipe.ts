import { CombinedGraphQLErrors } from '@apollo/client';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useOnMount } from '../components/hooks/useOnMount';
import { useWhen } from '../components/hooks/useWhen';
import { logError } from '../core/logging/log';
import { NavigationService } from '../core/navigation/navigationService';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { useUser } from '../core/user/useUser';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import { useRecipe } from '../recipes/catalog/useRecipe';
import { getRecipeState, setScaledRecipeServings } from '../recipes/recipeState';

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

/** Somebody may be cooking when a copy takes the recipe's place. The amounts must stay the same. */
function keepServings(recipeId: string, copyId: string) {
  const { [recipeId]: scaleFactor, [copyId]: ofCopy } = getRecipeState(
    appStore.getState(),
  ).scaledRecipeServings;
  if (scaleFactor && !ofCopy) {
    appStore.dispatch(setScaledRecipeServings({ recipeId: copyId, scaleFactor }));
  }
}

const NEW_FOR_MS = 60_000;

/** By recipe: when it was last read again. */
const readAt = new Map<string, number>();

/** People go back and forth between recipes, and nobody expects another rating within a minute. */
const isNew = (id: string) =>
  performance.now() - (readAt.get(id) ?? Number.NEGATIVE_INFINITY) < NEW_FOR_MS;

/**
 * Reads the recipe for its screen. A cached recipe is read again, because other people may have
 * rated it.
 */
export function useOpenedRecipe(id: string) {
  const { recipe, query } = useRecipe(id);
  useOnMount(async () => {
    if (!recipe || isNew(id)) return;
    try {
      await query.refetch();
      readAt.set(id, performance.now());
    } catch (error) {
      logError(error);
    }
  });

  useWhen(!!recipe && recipe.id !== id, () => {
    if (recipe) keepServings(id, recipe.id);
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
  // It may load while the user is in another tab.
  const isInSight = useIsFocused();
  useWhen(isDraft && isInSight, () => {
    if (recipe) goOnWithDraft(recipe);
  });

  return {
    recipe,
    isOwn,
    isMissing: recipe === null && !query.loading,
    tryAgain: isRefused ? query.refetch : undefined,
  };
}
