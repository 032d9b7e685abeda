import { useEffect, useEffectEvent, useRef } from 'react';
import { logError } from '../core/logging/log';
import { NavigationService } from '../core/navigation/navigationService';
import { ToastService } from '../core/toast/toastService';
import { useUser } from '../core/user/withUser';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import { useRecipe } from '../recipes/catalog/useRecipe';

/** The user's own unfinished recipe opens where it was left. */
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

/** The recipe that the screen was opened with, read once more if it was known: others rate it. */
export function useOpenedRecipe(id: string) {
  const { recipe, loading, error, refetch } = useRecipe(id);
  const refresh = useEffectEvent(() => {
    if (recipe) refetch().catch(logError);
  });
  useEffect(() => refresh(), []);

  const hasFailed = !recipe && !!error;
  const isTold = useRef(false);
  useEffect(() => {
    if (hasFailed && !isTold.current) ToastService.showNetworkErrorToast();
    // The tries that follow may fail in silence.
    isTold.current ||= hasFailed;
  }, [hasFailed]);

  const userId = useUser().userQuery.data?.me?.id;
  const isOwn = !!userId && recipe?.publishedBy?.id === userId;
  const isDraft = isOwn && !recipe?.published;
  const goOn = useEffectEvent(() => {
    if (recipe) goOnWithDraft(recipe);
  });
  useEffect(() => {
    if (isDraft) goOn();
  }, [isDraft]);

  return { recipe, isOwn, isMissing: recipe === null && !loading };
}
