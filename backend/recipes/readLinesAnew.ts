import { all, changeRow } from '../core/database.ts';
import { parseLine } from './parseLine.ts';
import { matchedLine } from './recipeContents.ts';
import { recipeChanged } from './recipeFacts.ts';
import type { RecipeIngredient } from './tables.ts';

/**
 * Reads the lines of imported recipes again, because earlier versions took "1-1/2 cups" for half a
 * cup. Lines that a user has changed stay as they are.
 */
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
