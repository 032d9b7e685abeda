import { all, changeRow } from '../core/database.ts';
import { parseLine } from './parseLine.ts';
import { matchedLine } from './recipeContents.ts';
import { recipeChanged } from './recipeFacts.ts';
import type { RecipeIngredient } from './tables.ts';

/** Earlier versions read "1-1/2 cups" as half a cup. What somebody wrote here themselves stays. */
export function readImportedLinesAnew() {
  const lines = all<RecipeIngredient>(
    `SELECT recipeIngredients.* FROM recipeIngredients JOIN recipes ON recipes.id = recipeId
     WHERE importType = 'URL' AND NOT foodIsChosen`,
  );
  for (const { id, rawIngredientString, section } of lines) {
    changeRow('recipeIngredients', id, {
      ...matchedLine(parseLine(rawIngredientString), rawIngredientString, section),
    });
  }
  for (const recipeId of new Set(lines.map(line => line.recipeId))) recipeChanged(recipeId);
}
