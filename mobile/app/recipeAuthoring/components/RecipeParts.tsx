import { NavigationService } from '../../core/navigation/navigationService';
import { formatTimeFromSeconds } from '../../core/utils/times';
import { pluralize } from '../../core/utils/units';
import type { Recipe } from '../../recipes/catalog/recipesCatalog';
import { recipeMetaPickers } from '../recipeMetaPickers';
import { RecipePartRow } from './RecipePartRow';

const count = (entries: number, word: string) => pluralize(entries, word, true);

/** Lists the parts of a recipe that the user can edit. */
export function RecipeParts({ recipe }: { recipe: Recipe }) {
  const pick = recipeMetaPickers(recipe);
  const step = { recipe, cameFromEdit: true };
  const list = { recipeId: recipe.id, hideTabNav: true, cameFromEditContainer: true };
  return (
    <>
      <RecipePartRow
        label="Title"
        onPress={() => NavigationService.navigate('CreateRecipeNameContainer', step)}
        text={recipe.title}
      />
      <RecipePartRow
        label="Ingredients"
        onPress={() => NavigationService.pushStack('ReviewIngredientsContainer', list)}
        value={count(recipe.recipeingredientSet.edges.length, 'INGREDIENT')}
      />
      <RecipePartRow
        label="Directions"
        onPress={() => NavigationService.pushStack('ReviewRecipeDirectionsContainer', list)}
        value={count(recipe.recipedirectionSet.edges.length, 'STEP')}
      />
      <RecipePartRow
        label="Description"
        onPress={() => NavigationService.navigate('CreateRecipeDescriptionContainer', step)}
        text={recipe.description}
      />
      <RecipePartRow
        label="Servings"
        onPress={pick.pickServings}
        value={count(recipe.servings ?? 0, 'SERVING')}
      />
      <RecipePartRow
        label="Preparation Time"
        onPress={pick.pickPreparationTime}
        value={formatTimeFromSeconds(recipe.prepTimeSeconds)}
      />
      <RecipePartRow
        label="Cook Time"
        onPress={pick.pickCookTime}
        value={formatTimeFromSeconds(recipe.cookTimeSeconds)}
      />
      <RecipePartRow
        label="Course"
        onPress={pick.pickCourse}
        value={recipe.classifiedCourse?.name}
      />
      <RecipePartRow
        label="Cuisine"
        onPress={pick.pickCuisine}
        value={recipe.classifiedCuisine?.name}
      />
    </>
  );
}
