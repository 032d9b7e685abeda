import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { IngredientsAtHand } from '../../recipeSearch/components/IngredientsAtHand';
import {
  type PressedRecipe,
  RecipeRowContainer,
} from '../../recipeSearch/components/RecipeRowContainer';
import { ImportedRecipeRowContainer } from './ImportedRecipeRowContainer';

type Props = { user: { id: string; firstName?: string | null } };

/** Lists the recipes that another user has cooked, written and liked. */
export function UserRecipes({ user: { id, firstName } }: Props) {
  const navToRecipeDetail = (pressed: PressedRecipe) => {
    const { recipe, measures, rowTitle, rowPosition, recipePosition } = pressed;
    NavigationService.pushStack('RecipeContainer', { recipe, measures });
    track('SELECTED_RECIPE', {
      screen: 'SocialProfileContainer',
      row_title: rowTitle,
      row_position: rowPosition,
      recipe_position: recipePosition,
      recipe_id: recipe.id,
    });
  };
  const row = { viewingUserId: id, navToRecipeDetail };
  // Users who signed in with a social network may have no name here.
  const title = firstName ? `${firstName}'s Recipes` : 'Recipes';
  return (
    <>
      <RecipeRowContainer {...row} index={0} setType="created" title={title} />
      <ImportedRecipeRowContainer {...row} index={1} />
      <RecipeRowContainer {...row} index={2} setType="favorites" title="Saved Recipes" />
      <RecipeRowContainer {...row} index={3} setType="cooked" title="Cooked Recipes" />
      <IngredientsAtHand />
    </>
  );
}
