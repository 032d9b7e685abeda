import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { track } from '../core/analytics/track';
import { currentScreenName } from '../core/navigation/navigationState';
import type { RouteParams } from '../core/navigation/routeParams';
import type { OpenedRecipe } from '../recipes/components/useRecipeCard';

type Opened = OpenedRecipe & { rowTitle?: string; rowPosition?: number };

/** Returns a function that opens the recipe of a pressed card, and reports it to the analytics. */
export function useOpenRecipe(list: string, listTitle?: string) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  return ({ recipe, recipePosition, measures, rowTitle, rowPosition }: Opened) => {
    track('SELECTED_RECIPE', {
      screen: currentScreenName() ?? list,
      row_title: rowTitle ?? listTitle ?? null,
      row_position: rowPosition ?? null,
      recipe_position: recipePosition,
      recipe_id: recipe.id,
    });
    navigation.push('RecipeContainer', { recipe, recipePosition, measures });
  };
}
