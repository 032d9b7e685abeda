import { foodWithName } from './catalog.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { beginningAsIn } from './wording.ts';
import { CONNECTIVES, nameOf, wordsOf } from './words.ts';

const keyOf = (words: readonly string[]) => nameOf(words).join(' ');

/** The groups of `noIngredients.txt`, which explains them. */
const [TOOLS, TOOLS_IF_ALONE, HEADINGS] = sectionsOf('noIngredients.txt').map(
  ({ lines }) => new Set(lines.flatMap(listOf).map(name => keyOf(wordsOf(name)))),
);

const LONGEST_TOOL = Math.max(...Array.from(TOOLS, name => name.split(' ').length));

/**
 * Returns the words of a line's first part, as they are written: "paper" isn't misspelt "pepper".
 */
const mainWords = (line: string) =>
  wordsOf(line.replace(/\([^)]*\)/g, ' ').split(/[,;]| (?:or|and|for|to|with) /)[0]).filter(
    word => !/^\d/.test(word),
  );

/** Returns whether a line of a recipe is about something to cook with: "aluminum foil". */
export function isAboutTool(line: string) {
  const words = mainWords(line);
  const names = Array.from({ length: LONGEST_TOOL }, (_, before) => words.slice(-1 - before));
  return (
    names.some(name => TOOLS.has(keyOf(name))) ||
    (TOOLS_IF_ALONE.has(words.at(-1) ?? '') &&
      words.slice(0, -1).every(isHarmlessInFront) &&
      // "Mixed grill"
      !foodWithName(words))
  );
}

/** "For the frosting", "Marinade:", "Special equipment: a muffin tin" */
const HEADING = /^\W*(for the [^\d,:]+|[^\d,:]+:\s*|(special )?equipment\b.*)$/i;

/**
 * Recognises lines that only name a part of the dish: "For the peanut sauce", "Burger toppings
 * (lettuce, tomato)". What is in it follows.
 */
export const isPartOfDish = (line: string) =>
  /^\W*(for the [^\d,:(]+|([a-z]+ ){1,3}(toppings|fixings|fixins|garnishes))(?=:?\W*$|\s*\()/i.test(
    line,
  );

const WITHOUT_INGREDIENT = beginningAsIn('lines without an ingredient');

/** The ingredients of such a part are in the same list: "Funghi di Bosco, recipe follows". */
export const isListedItself = (line: string) => /\brecipes? (follows?|below|above)\b/i.test(line);

/** "(about 4 cups in total)" */
const isAmountInBrackets = (line: string) =>
  /^\W*\([^)]*\)\W*$/.test(line) &&
  wordsOf(line).every(word => /^\d/.test(word) || CONNECTIVES.has(word) || isHarmlessInFront(word));

/**
 * Returns whether a line only begins a part of the list, leaves the choice to the cook
 * ("Toppings"), or remarks on other lines ("*See notes", "cut into cubes", "For a richer
 * dough, add an egg").
 */
export const isHeading = (line: string) =>
  HEADING.test(line) ||
  isPartOfDish(line) ||
  WITHOUT_INGREDIENT.test(line) ||
  isAmountInBrackets(line) ||
  wordsOf(line).every(word => HEADINGS.has(word));
