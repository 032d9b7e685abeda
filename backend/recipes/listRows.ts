import { type ListKind, linesOfRecipe } from './pastedText.ts';

// Reads lists of ingredients and steps as people paste them and as pages contain them.

type Row = { text: string; section: string | null; list?: ListKind };

/** The ways in which a row names the part of the recipe that follows it. */
const HEADINGS = [
  /^#+ *(.+?):?$/,
  /^(.{1,80}):$/,
  // Its text can't begin with a dash. Otherwise, a long line of dashes would take hours.
  /^[–—=-]+ *([^\s\d–—=-]\D{0,79}?) *[–—=-]+$/,
  /^(for the(?: [^\s\d.,;]+){1,4})$/i,
  /^((?:to|for) (?:serve|serving|garnish|finish|decorate))$/i,
  /^(optional (?:toppings?|garnish(?:es)?|extras|add-ins|sides))$/i,
  /^((?:recipe |cook[’']?s )?(?:notes|tips))$/i,
];

/** Longer rows are steps and notes, however they begin. */
const LONGEST_HEADING = 500;

const headingIn = (row: string) =>
  row.length > LONGEST_HEADING ? undefined : HEADINGS.map(way => row.match(way)?.[1]).find(Boolean);

/** Names that only a part of a recipe can have, even without a colon. */
const PART =
  /^(?:the )?(?:pie |cake |salad )?(?:crust|filling|toppings?|icing|frosting|glaze|dressing|marinade|dough|batter|garnish(?:es)?|streusel|meringue|sauce|salad|base|cakes?|cupcakes|cookies|(?:dry |spice )?rub|[a-z]+ ingredients)$/i;

/** "Filling" begins a part of the recipe if an amount follows it. Otherwise, it can be bought. */
const isPart = (row: string, next = '') => PART.test(row) && /^[\p{N}]/u.test(next);

/** Removes the signs for bold and italic text in notes: "**2 cups** flour", "*Optional:* salt". */
const withoutEmphasis = (row: string) =>
  row.replaceAll('**', '').replace(/(?<=^|\s)([*_])(\S(?:[^*_]*\S)?)\1(?=[\s.,:;)]|$)/g, '$2');

const isRule = (row: string) => /^[–—=-]+$/.test(row);

/** The lines with which people and pages begin a recipe's two lists. */
const LIST_TITLES: [ListKind, RegExp][] = [
  [
    'ingredient',
    /^(?:the )?(?:recipe )?(?:ingredients?(?: list| needed| required| you(?:[’']ll| will)? need)?|(?:what )?you(?:[’']ll| will)? need)(?: for .{1,40}| \(.{1,40}\)| [–—-] (?:for|makes|serves) .{1,40})?[:…]?$/i,
  ],
  [
    'direction',
    /^(?:the )?(?:cooking |recipe )?(?:directions?|instructions?|methods?|preparation|steps|procedure|what (?:to|you(?:[’']ll| will)) do|how to (?:make|cook|prepare) (?:it|this|them))(?: \(.{1,40}\))?[:…]?$/i,
  ],
];

/** Returns which of a recipe's lists a line begins, if any: "Method", "🥘 Ingredients ⬇️". */
export function listBegunBy(line: string) {
  if (line.length > LONGEST_HEADING) return undefined;
  const words = line.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{N}:…)]+$/gu, '');
  return LIST_TITLES.find(([, title]) => title.test(words))?.[0];
}

/** Returns a row without its number or bullet, and nothing if it contains only that. */
export const withoutNumber = (row: string) =>
  row
    .replace(/^(?:[•·●○◦‣▪▢□☐✓✔☑✅👉🔸🔹➡►▶*+–-]\uFE0F? +|--(?!-) *)/u, '')
    .replace(/^\[[ x]?\] */i, '')
    .replace(/^(?:step *\d{1,2}\b *[.):–-]*|\d{1,2}[.):]|[a-z]\))(?: +|$)/i, '')
    .replace(/^\d{0,2}$/, '');

/** Returns the rows of a text, each with the last heading and the last title of a list above it. */
function rowsWithSections(text: string, kind: ListKind) {
  let section: string | null = null;
  let list: ListKind | undefined;
  const rows: Row[] = [];
  const written = linesOfRecipe(text, kind)
    .map(part => withoutEmphasis(part).trim())
    .filter(part => !isRule(part) && withoutNumber(part));
  const titles = written.map(part => listBegunBy(headingIn(part) ?? part));
  // What stands above the only title is the dish's name, and not a part of it.
  const isWhole = titles.filter(title => title === 'ingredient').length === 1;
  for (const [index, part] of written.entries()) {
    const row = withoutNumber(part);
    const heading = headingIn(row) ?? headingIn(part);
    const title = heading ?? row;
    const begun = listBegunBy(title);
    // Among steps, "Preparation" is the first part, and not the title of the list.
    const isPartOfSteps = begun === (list ?? kind) && /^preparation/i.test(title);
    if (begun && !isPartOfSteps) {
      // "To serve" was the last part of the ingredients.
      const isOver = rows.at(-1)?.section === section;
      if (list ? list !== begun : isWhole || isOver) section = null;
      list = begun;
    } else if (heading || begun || isPart(row, withoutNumber(written[index + 1] ?? '')))
      section = title;
    else rows.push({ text: row, section, list });
  }
  return rows;
}

/** "1 Heat the oil.", "2.Add the tomatoes." */
const NUMBERED = /^\d{1,2}[ .)]+(?=\p{Lu})/u;

/** Removes numbers that have no dot, unless only some steps begin with one: "2 hours before". */
function withoutPlainNumbers(rows: Row[]) {
  const areNumbered = rows.length > 1 && rows.every(({ text }) => NUMBERED.test(text));
  return areNumbered ? rows.map(row => ({ ...row, text: row.text.replace(NUMBERED, '') })) : rows;
}

export const beginsWithAmount = ({ text }: Row) => /^\p{N}/u.test(text);

/** Returns the rows of one list, because people also paste a whole recipe. */
export function rowsOfList(text: string, kind: ListKind) {
  const rows = rowsOfKind(text, kind);
  return kind === 'direction' ? withoutPlainNumbers(rows) : rows;
}

function rowsOfKind(text: string, kind: ListKind) {
  const rows = rowsWithSections(text, kind);
  const own = rows.filter(({ list }) => list === kind);
  const isWholeRecipe = own.length > 0 && rows.some(({ list }) => list && list !== kind);
  if (isWholeRecipe) return own;
  // Ingredients often have no title, but the steps below them have.
  const untitled = rows.filter(({ list }) => !list);
  const areIngredients = untitled.some(beginsWithAmount);
  if (kind === 'direction') return own.length > 0 && areIngredients ? own : rows;
  return own.length === 0 && untitled.length > 0 ? untitled : rows;
}

/** Returns whether a text contains both ingredients and steps. */
export const containsSteps = (text: string) => {
  const lists = rowsWithSections(text, 'ingredient').map(({ list }) => list);
  return lists.includes('direction') && lists.some(list => list !== 'direction');
};

export const LONGEST_STEP = 1500;

/** Splits a very long step between its sentences. */
export function inShortSteps(step: string) {
  if (step.length <= LONGEST_STEP) return [step];
  const parts = [''];
  for (const sentence of step.match(/[^.!?]{1,1000}[.!?]*\s*/g) ?? []) {
    if (parts[parts.length - 1].length + sentence.length > LONGEST_STEP) parts.push('');
    parts[parts.length - 1] += sentence;
  }
  return parts.map(part => part.trim()).filter(Boolean);
}
