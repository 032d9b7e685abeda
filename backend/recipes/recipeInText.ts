import type { HTMLElement } from 'node-html-parser';
import { listBegunBy } from './listRows.ts';
import { type Line, LOWEST_RANK, linesOf } from './pageLines.ts';
import { fullestList, ingredientListsIn, NO_INGREDIENT } from './pageLists.ts';
import { type Data, plain } from './pageText.ts';
import type { ListKind } from './pastedText.ts';

// Reads the recipe of a page without data about it, as many blogs have it: below a line
// "Ingredients" and a line "Directions".

/** Headings that end a list even if they stand below its own heading. */
const OTHER_PARTS =
  /\b(?:notes?|tips?|nutrition|equipment|tools|video|comments?|reviews?|related|similar|more|share|storage|faqs?|questions?|you may|leave a|did you)\b/i;

/** Lines behind the text of a blog. */
const END_OF_TEXT =
  /^(?:posted (?:by|in|on)|filed under|labels|tags|categories|share this|email this|(?:\d+|no) comments?|leave a|notes?|tips?|nutrition)\b/i;

/** The headings of sites: "Lemon Cake Ingredients", "How to make lemon cake", "Zutaten". */
const HEADINGS: [ListKind, RegExp][] = [
  [
    'ingredient',
    /\b(?:ingredients|zutaten|ingr[eé]dients|ingredientes|ingredienti|ingredi[eë]nten)\b/i,
  ],
  [
    'direction',
    /\b(?:directions|instructions|method|zubereitung|pr[eé]paration|preparaci[oó]n|elaboraci[oó]n|preparazione|procedimento|bereiding)\b|^step 1\b.{0,3}$|^how (?:to|i) (?:make|cook|prepare|bake)\b(?!.* ahead)/i,
  ],
];
const LONGEST_HEADING = 100;

const listHeadedBy = ({ text, rank }: Line) =>
  listBegunBy(text) ??
  (rank < LOWEST_RANK && text.length < LONGEST_HEADING && !OTHER_PARTS.test(text)
    ? HEADINGS.find(([, heading]) => heading.test(text))?.[0]
    : undefined);

/** "Ingredients: 2 eggs, 1 banana" */
const TITLE_IN_LINE =
  /^((?:ingredients|method|directions|instructions|zutaten|zubereitung):) +(?=\S)/i;

/** Separates the title of a list from what stands behind it in the same line. */
const withTitlesApart = (lines: readonly Line[]) =>
  lines.flatMap(line => {
    const [found, title] = line.text.match(TITLE_IN_LINE) ?? [];
    return found && title
      ? [
          { ...line, text: title },
          { ...line, text: line.text.slice(found.length) },
        ]
      : line;
  });

/** More lines than this aren't part of the recipe but, for example, comments. */
const MOST_LINES = 25;

/** The lines below a heading: entries of lists, and other ones. */
type Found = { list: ListKind; rank: number; entries: string[]; others: string[] };

const isNoHeading = (row: string) => !row.startsWith('# ');

/** Some sites write a heading above each step. */
const STEP = /^step \d{1,2}\b.{0,3}$/i;

function partsIn(lines: readonly Line[]) {
  const parts: Found[] = [];
  let part: Found | undefined;
  for (const line of lines) {
    const { text, rank, isEntry } = line;
    if (part?.list === 'direction' && STEP.test(text)) continue;
    const list = listHeadedBy(line);
    if (list) {
      part = { list, rank: Math.min(rank, 3), entries: [], others: [] };
      parts.push(part);
      continue;
    }
    if (!part) continue;
    const isHeading = rank < LOWEST_RANK;
    const isOver = isHeading ? rank <= part.rank || OTHER_PARTS.test(text) : END_OF_TEXT.test(text);
    if (isOver) part = undefined;
    else if (isHeading) for (const rows of [part.entries, part.others]) rows.push(`# ${text}`);
    else part[isEntry ? 'entries' : 'others'].push(text);
  }
  return parts;
}

const rowsOf = ({ entries, others }: Found) =>
  entries.some(isNoHeading) ? entries : others.slice(0, MOST_LINES);

/** Finds what a short line tells of the whole recipe, such as "Prep time: 15 minutes". */
const toldIn = (lines: readonly Line[], fact: RegExp) =>
  lines.flatMap(({ text }) => (text.length < 100 && text.match(fact)?.[1]) || [])[0];

/** Returns all lists of ingredients on a page, whatever stands above them. */
const ingredientLists = (lines: readonly Line[]) =>
  ingredientListsIn(
    lines,
    line =>
      listHeadedBy(line) !== undefined || (line.rank < LOWEST_RANK && OTHER_PARTS.test(line.text)),
  );

/** Returns the list in the text of a page that tells more of a dish than the given rows. */
export const fullerList = (page: HTMLElement, told: readonly string[]) =>
  fullestList(ingredientLists(withTitlesApart(linesOf(page))), told);

const SHORTEST_STEP = 20;

/** Returns the text that follows a list without a heading. */
function stepsBelow(lines: readonly Line[], list: readonly string[]) {
  const below = lines.slice(lines.findLastIndex(({ text }) => text === list.at(-1)) + 1);
  // "Let’s get started!" may stand between the list and the steps.
  const end = below.findIndex(
    ({ text, rank }, place) => (place > 0 && rank < LOWEST_RANK) || END_OF_TEXT.test(text),
  );
  const steps = below
    .slice(0, end < 0 ? MOST_LINES : end)
    .flatMap(({ text }) => (text.length >= SHORTEST_STEP ? text : []));
  return steps.length > 0 ? steps : undefined;
}

/** "Sift the sugar on top of the marshmallows." */
const SENTENCE = /^\p{Lu}.{40,}[.!]$/u;

/**
 * Returns the rows above the first step or nutrient, because some sites have no
 * heading between them.
 */
function onlyIngredients(rows: readonly string[]) {
  const place = rows.findIndex(row => SENTENCE.test(row) || NO_INGREDIENT.test(row));
  const above = place < 0 ? rows : rows.slice(0, place);
  return above.slice(0, above.findLastIndex(isNoHeading) + 1);
}

export function recipeInText(page: HTMLElement): Data | undefined {
  const lines = withTitlesApart(linesOf(page));
  const parts = partsIn(lines);
  // The page may repeat the recipe in a version for printing.
  const rowsUnder = (list: ListKind) =>
    parts
      .filter(part => part.list === list)
      .map(rowsOf)
      .find(rows => rows.some(isNoHeading));
  const headed = onlyIngredients(rowsUnder('ingredient') ?? []);
  // Many sites first explain the ingredients, and list them with their amounts further below.
  const fullest = fullestList(ingredientLists(lines), []);
  // In another language, only some rows are known as ingredients.
  const isFuller = fullest?.some(row => isNoHeading(row) && !headed.includes(row));
  const recipeIngredient = isFuller ? fullest : headed;
  const recipeInstructions =
    rowsUnder('direction') ?? (recipeIngredient && stepsBelow(lines, recipeIngredient));
  if (!recipeInstructions) return undefined;
  // The only large heading of some blogs is the blog's name.
  const title = ['.entry-title', '.post-title', 'h1', 'title']
    .map(selector => plain(page.querySelector(selector)?.innerHTML))
    .find(Boolean);
  return {
    name: title,
    recipeIngredient,
    recipeInstructions,
    recipeYield: toldIn(lines, /^(?:serves|servings|makes|yields?)\b:? *(.+)/i),
    prepTime: toldIn(lines, /\bprep(?:aration)?(?: time)?: *([^|•,;]+)/i),
    cookTime: toldIn(lines, /\bcook(?:ing)?(?: time)?: *([^|•,;]+)/i),
  };
}
