import { beginsWithInstruction, cookingWordsIn } from '../photos/recipePages/lineMeanings.ts';
import { rowsOfList } from './listRows.ts';
import { isIngredient } from './pageLists.ts';
import { linesOfRecipe } from './pastedText.ts';

/** "Fry them in butter.", but not "Salt and pepper to taste." or "Top sirloin, cut into strips" */
function isStep(row: string) {
  const cookingWords = cookingWordsIn({ text: row });
  if (!/[.!]$/.test(row)) return cookingWords > 2;
  return cookingWords > 1 || beginsWithInstruction({ text: row });
}

/** The dish's name, which stands alone above the list. */
const NAME = /^\n*([^\n\p{N}]{1,100})\n\n+(?=.+\n.)/u;

const FEWEST_INGREDIENTS = 2;

/**
 * Separates a list of ingredients from the steps below it if they have no title. Returns nothing if there are no such
 * steps.
 */
export function withStepsApart(text: string) {
  const lines = linesOfRecipe(text, 'ingredient');
  const start = lines.findIndex(isStep);
  const [ingredients, steps] = [lines.slice(0, start), lines.slice(start)].map(part =>
    part.join('\n'),
  );
  const amounts = rowsOfList(ingredients, 'ingredient').filter(row => /^\p{N}/u.test(row.text));
  const areSteps = rowsOfList(steps, 'direction').every(
    row => isStep(row.text) || beginsWithInstruction(row) || !isIngredient(row.text),
  );
  return start > 0 && amounts.length >= FEWEST_INGREDIENTS && areSteps
    ? { ingredients: ingredients.replace(NAME, '$1:\n'), steps }
    : undefined;
}
