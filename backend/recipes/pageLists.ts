import { foodIn, isHarmlessInFront, wordsOf } from '../foods/whichFood.ts';
import { beginsWithInstruction } from '../photos/recipePages/lineMeanings.ts';
import { isOnlyAmount } from './onlyAmount.ts';
import { type Line, LOWEST_RANK } from './pageLines.ts';
import { parseLine } from './parseLine.ts';

// Finds the lists of ingredients in the text of a page by what their rows say, because the headings
// and the elements around them differ from site to site.

const LONGEST_ROW = 250;
const MOST_WORDS_WITHOUT_AMOUNT = 8;

const hasAmount = (row: string) => parseLine(row).quantity !== null;

/** "1. Whisk the eggs." */
const NUMBERED_STEP = /^\d{1,2}[.):]? \p{Lu}.*[.!]$/u;

/**
 * Returns whether a row asks for food: "2 eggs" and "salt", but not "4 servings" or "Mix 2 eggs."
 */
export function isIngredient(row: string) {
  if (row.length > LONGEST_ROW || NUMBERED_STEP.test(row) || row.endsWith(':')) return false;
  // "Add the milk and simmer for 20 minutes."
  if (/[.!]$/.test(row) && beginsWithInstruction({ text: row })) return false;
  const { quantity, unit } = parseLine(row);
  if (quantity) return unit !== null || foodIn(row) !== undefined;
  const isShort = row.split(' ').length <= MOST_WORDS_WITHOUT_AMOUNT;
  return isShort && !/[.!?]$/.test(row) && foodIn(row) !== undefined;
}

/** Joins amounts with the food that stands in the next line or column: "2 cups", "flour". */
function withWholeRows(lines: readonly Line[]) {
  const whole: Line[] = [];
  for (const line of lines) {
    const above = whole.at(-1);
    const isContinued = above?.rank === LOWEST_RANK && line.rank === LOWEST_RANK;
    if (isContinued && isOnlyAmount(above.text)) {
      whole[whole.length - 1] = { ...line, text: `${above.text} ${line.text}` };
    } else whole.push(line);
  }
  return whole;
}

/** Returns a list without its repetition, in other units or for other screens. */
export function withoutRepetition(rows: string[]) {
  const half = rows.length / 2;
  const isRepeated =
    rows.length > 2 &&
    Number.isInteger(half) &&
    rows
      .slice(0, half)
      .every((row, place) => names(row).join() === names(rows[half + place]).join());
  return isRepeated ? rows.slice(0, half) : rows;
}

const names = (row: string) =>
  wordsOf(row).filter(word => !isHarmlessInFront(word) && !/^\p{N}/u.test(word));

/** Below many lists stand the nutrients of a serving, or products with their prices. */
export const NO_INGREDIENT =
  /\b(?:calories|\d+ ?(?:kj|kcal)|kcal|kj|carbs|carbohydrates?|glucides|lipides|kohlenhydrate|carboidrati|cholesterol)\b|^[$£€] ?\d|^add to (?:cart|basket)/i;

/** "30 minutes", "Serves 4", "1 loaf": these stand above or below the ingredients. */
const FACT =
  /^(?:(?:about|ca\.?) )?[\d½¼¾][\d ./½¼¾–-]*(?:min(?:ut\p{L}*|s)?|h(?:rs?|ours?)?|std|stunden?|heures?|horas?|ore|uur|servings?|portion\p{L}*|people|persons?|loaf|loaves)\b\.?(?: \d.*)?$|^(?:serves|makes|yields?)\b.*\d/iu;

const BAKED_OR_MADE =
  /^(?:muffin|cupcake|cookie|biscuit|scone|pancake|waffle|brownie|blondie|bar|bun|roll|bagel|donut|doughnut|pie|tart|cake|burger|taco|burrito|wrap|sandwich|truffle|ball|meatball|bite|pizza|quiche|dumpling|skewer)$/;

const singular = (word: string) => word.replace(/(?<=ch|sh)es$|s$/, '');

/**
 * Returns a function that finds the number of pieces: "12 muffins" on a page about "Blueberry
 * muffins".
 */
function piecesOn(lines: readonly Line[]) {
  const dishes = lines
    .filter(({ rank }) => rank < LOWEST_RANK)
    .map(({ text }) => wordsOf(text.replace(/ recipes?$/i, '')).map(singular))
    .filter(words => BAKED_OR_MADE.test(words.at(-1) ?? ''));
  return (row: string) => {
    const words = names(row).map(singular);
    return dishes.some(
      dish => words.at(-1) === dish.at(-1) && words.every(word => dish.includes(word)),
    );
  };
}

/** The only heading of a list is its title, and names no part of the dish. */
function withoutTitle(rows: string[]) {
  const headings = rows.filter(row => row.startsWith('# '));
  return headings.length === 1 && headings[0] === rows[0] ? rows.slice(1) : rows;
}

/** Between two ingredients, one row may be a heading or an unknown food. */
const asPart = ({ text, rank, isEntry }: Line) =>
  rank < LOWEST_RANK || (!isEntry && text.length < 60) ? `# ${text.replace(/:$/, '')}` : text;

/** Only what was made to keep the reader busy is longer. */
const MOST_LINES = 10_000;

/**
 * Returns each list of ingredients in the lines of a page. `isEnd` finds the headings that end one.
 */
export function ingredientListsIn(lines: readonly Line[], isEnd: (line: Line) => boolean) {
  const lists: string[][] = [];
  let list: string[] = [];
  let between: Line | undefined;
  const end = () => {
    if (list.length > 0) lists.push(withoutRepetition(withoutTitle(list)));
    list = [];
    between = undefined;
  };
  const read = lines.slice(0, MOST_LINES);
  const arePieces = piecesOn(read);
  const isOutside = (text: string) =>
    NO_INGREDIENT.test(text) || FACT.test(text) || (/^\d/.test(text) && arePieces(text));
  for (const line of withWholeRows(read)) {
    if (isEnd(line) || isOutside(line.text)) end();
    else if (line.rank === LOWEST_RANK && isIngredient(line.text)) {
      if (between && (list.length > 0 || between.rank < LOWEST_RANK)) list.push(asPart(between));
      between = undefined;
      list.push(line.text);
    } else {
      if (between) end();
      between = line;
    }
  }
  end();
  return lists;
}

const amountsIn = (rows: readonly string[]) => rows.filter(hasAmount).length;

/** A list that tells at least this share of the given one is about the same dish. */
const LEAST_IN_COMMON = 0.7;

function isSameDish(list: readonly string[], told: readonly string[]) {
  const words = list.map(row => new Set(wordsOf(row)));
  const common = told.filter(row =>
    words.some(others => names(row).every(word => others.has(word))),
  );
  return common.length >= LEAST_IN_COMMON * told.length;
}

const LEAST_USUAL = 3;

/** Shorter lists, and those with few amounts, may be about anything: the names of other recipes. */
const LEAST_AMOUNTS = 3;

/** Returns the list that tells most of a dish, if one tells more than what is known already. */
export function fullestList(lists: readonly string[][], told: readonly string[]) {
  // Some pages tell only keywords: "Cheese, Pasta".
  const isOnlyKeywords = told.length < LEAST_USUAL && amountsIn(told) === 0;
  const known = isOnlyKeywords ? [] : told.filter(isIngredient);
  const [fullest] = lists
    .filter(list => amountsIn(list) >= Math.max(LEAST_AMOUNTS, list.length / 2))
    .filter(list => isSameDish(list, known))
    .toSorted((one, other) => amountsIn(other) - amountsIn(one));
  // In another language, only some of the given rows are known as ingredients.
  const isFuller =
    amountsIn(fullest ?? []) > amountsIn(known) && fullest?.some(row => !told.includes(row));
  return isFuller ? fullest : undefined;
}

/** Returns whether so few rows or amounts are told that the rest is probably elsewhere. */
export const isScanty = (rows: readonly string[]) =>
  rows.filter(isIngredient).length < LEAST_USUAL || amountsIn(rows) < rows.length / 2;
