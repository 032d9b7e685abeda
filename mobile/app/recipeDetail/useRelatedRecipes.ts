/*
 * Delays a query for similar recipes until the user nears them. A scroll far enough down, or a
 * direct call of show, sets isWanted, which lifts the skip on the query. It isn't reset here, so
 * scrolling back up keeps the results.
 */
import { useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { INITIAL_HEIGHT } from '../components/hooks/useScreenWidth';
import { track } from '../core/analytics/track';
import { useRecipeFilters } from '../core/filters/useRecipeFilters';
import { NavigationService } from '../core/navigation/navigationService';
import { useUserRecipes } from '../recipes/catalog/useUserRecipes';
import type { OpenedRecipe } from '../recipes/components/useRecipeCard';

/**
 * Returns recipes similar to this one that match the user's filters. They are loaded when the user
 * scrolls towards them.
 */
export function useRelatedRecipes(recipeId: string) {
  const [isWanted, setWanted] = useState(false);
  const { userRecipes, isAnswered, readMore, error, refetch } = useUserRecipes({
    ...useRecipeFilters({}),
    relatedRecipeId: recipeId,
    skipInitialUserRecipesFetch: !isWanted,
  });

  const open = ({ recipe, recipePosition, measures }: OpenedRecipe) => {
    track('VIEW_RELATED_RECIPE', {
      recipe_id: recipe.id,
      from_recipe_id: recipeId,
      recipe_position: recipePosition,
    });
    NavigationService.pushStack('RecipeContainer', { recipe, recipePosition, measures });
    track('SELECTED_RECIPE', {
      screen: 'DynamicColumnRecipeListContainer',
      row_title: null,
      row_position: null,
      recipe_position: recipePosition,
      recipe_id: recipe.id,
    });
  };

  const show = () => setWanted(true);

  // The data stays undefined until the query is answered, so that waiting can be told apart from
  // an empty result.
  return {
    isWanted,
    show,
    query: { data: isAnswered ? userRecipes : undefined, error, refetch },
    open,
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
      // What is still below the window. With content of 2000, a window of 800 and an offset of
      // 900, 300 remain, which is less than half the window (400), so loading starts. This second
      // condition also covers pages too short to scroll past half of INITIAL_HEIGHT.
      const toEnd = contentSize.height - contentOffset.y - layoutMeasurement.height;
      if (contentOffset.y > INITIAL_HEIGHT / 2 || toEnd < layoutMeasurement.height / 2) show();
    },
    readMore,
  };
}
