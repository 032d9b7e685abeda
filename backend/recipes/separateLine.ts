import { addRow, changeRow, run } from '../core/database/database.ts';
import { parseLine } from './parseLine.ts';
import { matchedLine } from './recipeContents.ts';
import { eachIngredient } from './severalIngredients.ts';
import type { RecipeIngredient } from './tables.ts';

/**
 * Replaces a stored line about several foods by one for each. Lists, carts and the pantry would
 * only know the first food of "salt and pepper to taste". Returns the ids of the new lines.
 */
export function separateLine(line: RecipeIngredient) {
  const [first, ...others] = line.foodIsChosen ? [] : eachIngredient(line.rawIngredientString);
  if (others.length === 0) return [];
  const { id, recipeId, position, section, isTyped, isDoubtful } = line;
  const read = (text: string) => matchedLine(parseLine(text), text, section);
  changeRow('recipeIngredients', id, read(first));
  run(
    'UPDATE recipeIngredients SET position = position + ? WHERE recipeId = ? AND position > ?',
    others.length,
    recipeId,
    position,
  );
  return others.map((text, place) => {
    const added = addRow('recipeIngredients', {
      ...read(text),
      recipeId,
      position: position + place + 1,
      isTyped,
      isDoubtful,
    });
    run(
      `INSERT INTO directionIngredients (directionId, recipeIngredientId)
       SELECT directionId, ? FROM directionIngredients WHERE recipeIngredientId = ?`,
      added,
      id,
    );
    return added;
  });
}
