import { beginsWithInstruction, cookingWordsIn } from '../photos/recipePages/lineMeanings.ts';
import { beginsWithAmount, rowsOfList } from './listRows.ts';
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

const SENTENCE = /^\p{L}.*[.!]$/u;

const FEWEST_INGREDIENTS = 2;

/** Returns the place of the first step, which may go on in the next lines. */
function startOfSteps(text: string, lines: readonly string[]) {
  for (const step of linesOfRecipe(text, 'direction').filter(isStep)) {
    // "Butter" may also be an ingredient above "Butter the pan."
    const [longest] = lines
      .filter(line => line && step.startsWith(line))
      .toSorted((one, other) => other.length - one.length);
    if (longest) return lines.indexOf(longest);
  }
  return -1;
}

/**
 * Separates a list of ingredients from the steps below it if they have no title. Returns nothing if
 * there are no such steps.
 */
export function withStepsApart(text: string) {
  const lines = linesOfRecipe(text, 'ingredient');
  const start = startOfSteps(text, lines);
  if (start < 1) return undefined;
  const ingredients = lines.slice(0, start).join('\n');
  const steps = lines.slice(start).join('\n');
  const amounts = rowsOfList(ingredients, 'ingredient').filter(
    // "1 Heat the oil"
    row => beginsWithAmount(row) && !beginsWithInstruction(row),
  );
  const areSteps = rowsOfList(steps, 'direction').every(
    row => SENTENCE.test(row.text) || beginsWithInstruction(row) || !isIngredient(row.text),
  );
  return amounts.length >= FEWEST_INGREDIENTS && areSteps
    ? { ingredients: ingredients.replace(NAME, '$1:\n'), steps }
    : undefined;
}
