import { run } from '../core/database/database.ts';

/** So many recipes tell how much of a food is usual. */
const FEWEST_RECIPES = 3;
/** "14 cup flour" was "1/4 cup flour", and far more than any recipe asks for. */
const FAR_TOO_MUCH = 6;

/**
 * Marks the lines of a photographed recipe that users should check: those that the reader wasn't
 * sure of, and amounts far above those in the recipes that come with the application.
 */
export function markDoubtfulLines(recipeId: number, unsure: readonly string[]) {
  run`
    UPDATE recipeIngredients SET isDoubtful = 1 WHERE recipeId = ${recipeId}
    AND rawIngredientString IN ${unsure}`;
  run`
    UPDATE recipeIngredients SET isDoubtful = 1
    WHERE recipeId = ${recipeId} AND grams > (
      SELECT ${FAR_TOO_MUCH} * max(usual.grams) FROM recipeIngredients AS usual
      JOIN recipes ON recipes.id = usual.recipeId AND publishedById IS NULL
      WHERE usual.coreIngredientId = recipeIngredients.coreIngredientId
      HAVING count(usual.grams) >= ${FEWEST_RECIPES}
    )`;
}
