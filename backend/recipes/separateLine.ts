import { addRow, changeRow, run } from '../core/database/database.ts';
import { lineSeparation } from './observableRecipes.ts';
import { parseLine } from './parseLine.ts';
import { matchedLine } from './recipeContents.ts';
import { eachIngredient } from './severalIngredients.ts';
import type { RecipeIngredient } from './tables.ts';

/** Stores the first text in place of the line, and the others as new lines below it. */
function replaceLine(line: RecipeIngredient, [first, ...others]: readonly string[]) {
  const { id, recipeId, position, section, isTyped, isDoubtful } = line;
  const read = (text: string) => matchedLine(parseLine(text), text, section);
  changeRow('recipeIngredients', id, read(first));
  run`
    UPDATE recipeIngredients SET position = position + ${others.length} WHERE recipeId = ${recipeId}
    AND position > ${position}`;
  for (const [place, text] of others.entries()) {
    const added = addRow('recipeIngredients', {
      ...read(text),
      recipeId,
      position: position + place + 1,
      isTyped,
      isDoubtful,
    });
    run`
      INSERT INTO directionIngredients (directionId, recipeIngredientId)
      SELECT directionId, ${added} FROM directionIngredients WHERE recipeIngredientId = ${id}`;
  }
}

/**
 * Replaces a stored line about several foods by one for each. Lists, carts and the pantry would
 * only know the first food of "salt and pepper to taste".
 */
export function separateLine(line: RecipeIngredient) {
  const ingredients = line.foodIsChosen ? [] : eachIngredient(line.rawIngredientString);
  if (ingredients.length > 1) lineSeparation.make(line, () => replaceLine(line, ingredients));
}
