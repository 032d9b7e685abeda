import { all, changeRow, one } from '../core/database/database.ts';
import { unitNamed } from '../products/kitchenUnits.ts';
import type { CoreIngredient } from '../products/tables.ts';
import { formatLine } from './formatLine.ts';
import { type ParsedLine, parseLine } from './parseLine.ts';
import { matchedLine } from './recipeContents.ts';
import { recipeChanged } from './recipeFacts.ts';
import type { RecipeIngredient } from './tables.ts';

/** Returns the parts of a line. Those that a user has entered one by one stay as they are. */
function partsOf(line: RecipeIngredient): ParsedLine {
  const { quantity, preparationNotes: notes } = line;
  const unit = unitNamed(line.unit ?? '') ?? null;
  const words = line.baseIngredient ?? '';
  const isEntered = formatLine({ quantity, unit, words, notes }) === line.rawIngredientString;
  const read = parseLine(line.rawIngredientString);
  return isEntered ? { ...read, quantity, unit, words, notes } : read;
}

const chosenFood = ({ foodIsChosen, coreIngredientId }: RecipeIngredient) =>
  foodIsChosen
    ? one<CoreIngredient>`SELECT * FROM coreIngredients WHERE id = ${coreIngredientId}`
    : undefined;

/**
 * Reads stored lines again. Amount, weight and food are always stored together, because a weight
 * without its amount would make no sense. A food that a user has chosen stays.
 */
export function rereadLines(lines: RecipeIngredient[]) {
  for (const line of lines) {
    const { id, rawIngredientString, section } = line;
    const read = matchedLine(partsOf(line), rawIngredientString, section, chosenFood(line));
    const names = Object.keys(read) as (keyof typeof read)[];
    if (names.some(name => read[name] !== line[name])) changeRow('recipeIngredients', id, read);
  }
}

/**
 * Reads the lines of imported recipes again, because earlier versions took "1-1/2 cups" for half a
 * cup. Lines that a user has changed stay as they are.
 */
export function rereadImportedLines() {
  const lines = all<RecipeIngredient>`
    SELECT recipeIngredients.* FROM recipeIngredients JOIN recipes ON recipes.id = recipeId
    WHERE importType = 'URL' AND NOT foodIsChosen`;
  rereadLines(lines);
  for (const recipeId of new Set(lines.map(line => line.recipeId))) recipeChanged(recipeId);
}
