import { median } from './median.ts';
import type { Row, Word } from './words.ts';

// Reads a page of a cookbook. The title is the largest text. Ingredients and steps follow their
// headings, one below the other or side by side, around pictures.

export type RecipePage = {
  title?: string;
  servings?: number;
  ingredients: string[];
  steps: string[];
};

/** Words that stand close together in a row. A row can contain several such cells side by side. */
export type Cell = Word & { words: Word[] };

const heightOf = ({ top, bottom }: Word) => bottom - top;

function cellOf(words: Word[]): Cell {
  return {
    words,
    text: words.map(({ text }) => text).join(' '),
    left: words[0].left,
    right: Math.max(...words.map(({ right }) => right)),
    top: Math.min(...words.map(({ top }) => top)),
    bottom: Math.max(...words.map(({ bottom }) => bottom)),
  };
}

function cellsOf(rows: Row[]): Cell[] {
  const letterHeight = median(rows.flatMap(({ words }) => words.map(heightOf)));
  return rows.flatMap(({ words }) => {
    const cells: Word[][] = [];
    for (const word of words) {
      const last = cells.at(-1)?.at(-1);
      if (last && word.left - last.right < letterHeight * 1.5) cells.at(-1)?.push(word);
      else cells.push([word]);
    }
    return cells.map(cellOf);
  });
}

const INGREDIENTS = /^\W*(ingredients?|(what )?you( will|['’]ll)? need)\W*$/i;
const STEPS =
  /^\W*(directions?|method|instructions?|preparation|steps|what to do|how to (make|cook|prepare)( it)?)\W*$/i;
const isHeading = ({ text }: Cell) => INGREDIENTS.test(text) || STEPS.test(text);

/**
 * Returns the cells below a heading, down to the next heading, and to the side up to a heading
 * beside it.
 */
function below(heading: Cell, cells: Cell[]) {
  const margin = 2 * heightOf(heading);
  const others = cells.filter(cell => isHeading(cell) && cell !== heading);
  const beside = others.filter(({ top }) => Math.abs(top - heading.top) < margin);
  const right = Math.min(
    ...beside.filter(({ left }) => left > heading.right).map(({ left }) => left - margin / 2),
    Number.POSITIVE_INFINITY,
  );
  const bottom = Math.min(
    ...others.filter(({ top }) => top > heading.top + margin).map(({ top }) => top),
    Number.POSITIVE_INFINITY,
  );
  return cells.filter(
    ({ left, top }) =>
      top > heading.bottom - 2 && top < bottom && left > heading.left - margin && left < right,
  );
}

/** Returns the cells in columns from left to right. Those of a column begin at the same place. */
function columnsOf(cells: Cell[]) {
  const columns: Cell[][] = [];
  for (const cell of cells.toSorted((a, b) => a.left - b.left)) {
    const column = columns.at(-1);
    const isSame = column && cell.left - column[column.length - 1].left < 2 * heightOf(cell);
    if (isSame) column.push(cell);
    else columns.push([cell]);
  }
  return columns.map(column => column.toSorted((a, b) => a.top - b.top));
}

const SUBHEADING = /^for the \w+( \w+)?$|:$/i;
const isText = ({ text }: Cell) => /\p{L}{3}/u.test(text);

/** "2 cup cream" is half a cup, where others are "3 cups". */
function withLostFractions(lines: string[]) {
  const hasPlurals = lines.some(line => /^\d+ (cups|teaspoons|tablespoons)\b/.test(line));
  return hasPlurals
    ? lines.map(line => line.replace(/^(?=[248] (cup|teaspoon|tablespoon)\b)/, '1/'))
    : lines;
}

const ingredient = (text: string) =>
  text
    .replace(/^[Il|](?=\s?\p{Ll})/u, '1')
    .replace(/^(\d)(?=\d\/\d)/, '$1 ')
    .replace(/^(\d+)(?=\p{L}{4})/u, '$1 ')
    .replace(/(?<=^\d+ )Ib\b/, 'lb');

/** Joins ingredients that are continued in the next row. */
function ingredientsIn(cells: Cell[]) {
  return columnsOf(cells.filter(isText)).flatMap(column => {
    const width = Math.max(...column.map(({ left, right }) => right - left));
    const lines: string[] = [];
    column.forEach((cell, index) => {
      const before = column[index - 1];
      const isFull = before && before.right - before.left > width * 0.85;
      const goesOn = isFull && /^\p{Ll}/u.test(cell.text) && lines.length > 0;
      if (goesOn) lines[lines.length - 1] += ` ${cell.text}`;
      else if (!SUBHEADING.test(cell.text)) lines.push(ingredient(cell.text));
    });
    return lines;
  });
}

const NUMBER = /^[\dIl]{1,2}[.)]\s/;

/** Finds the steps, which begin with a number, after a wider gap, or after a line that ends early. */
function stepsIn(cells: Cell[]) {
  const lines = cells.filter(isText).toSorted((a, b) => a.top - b.top);
  const isNumbered = lines.some(({ text }) => NUMBER.test(text));
  const baselines = lines.map(({ words }) => median(words.map(({ bottom }) => bottom)));
  const gaps = baselines.slice(1).map((baseline, index) => baseline - baselines[index]);
  const usualGap = gaps.toSorted((a, b) => a - b)[Math.floor(gaps.length / 4)];
  const end = Math.max(...lines.map(({ right }) => right));
  const start = Math.min(...lines.map(({ left }) => left));
  const endsEarly = ({ text, right }: Cell) =>
    /[.!?]$/.test(text) && right < end - (end - start) * 0.2;
  const steps: string[] = [];
  lines.forEach(({ text }, index) => {
    const isNew = isNumbered
      ? NUMBER.test(text)
      : index > 0 && (gaps[index - 1] > usualGap * 1.25 || endsEarly(lines[index - 1]));
    if (index === 0 || isNew) steps.push(text.replace(NUMBER, ''));
    else steps[steps.length - 1] += ` ${text}`;
  });
  return steps;
}

const AMOUNT = /^\W?(\d|[½¼¾]|an? |one |two |half )/i;
const LONGEST_INGREDIENT = 50;
const FEWEST_INGREDIENTS = 3;

/** Parts the ingredients from the steps where a heading is missing: the steps are sentences. */
function partedAtSteps(cells: Cell[]) {
  const lines = cells.filter(isText).toSorted((a, b) => a.top - b.top);
  const start = lines.findIndex(({ text }) => AMOUNT.test(text) && !NUMBER.test(text));
  const isStep = ({ text }: Cell) =>
    NUMBER.test(text) || text.length > LONGEST_INGREDIENT || text.endsWith('.');
  const step = lines.findIndex((cell, place) => place > start && isStep(cell));
  const end = step < 0 ? lines.length : step;
  if (start < 0 || end - start < FEWEST_INGREDIENTS) return { ingredients: [], steps: [] };
  return { ingredients: lines.slice(start, end), steps: lines.slice(end) };
}

/** Returns the cells with the ingredients, and those with the steps. */
function partsOf(cells: Cell[]) {
  const under = (heading: RegExp) =>
    cells.filter(({ text }) => heading.test(text)).flatMap(cell => below(cell, cells));
  const [ingredients, steps] = [under(INGREDIENTS), under(STEPS)];
  if (ingredients.length > 0 && steps.length > 0) return { ingredients, steps };
  const others = cells.filter(cell => !isHeading(cell) && !steps.includes(cell));
  const parted = partedAtSteps(ingredients.length > 0 ? ingredients : others);
  return { ingredients: parted.ingredients, steps: steps.length > 0 ? steps : parted.steps };
}

export function recipeIn(rows: Row[]): RecipePage {
  const cells = cellsOf(rows);
  const { ingredients, steps } = partsOf(cells);
  const firstHeading = cells.findIndex(isHeading);
  const head = (firstHeading < 0 ? cells : cells.slice(0, firstHeading)).filter(isText);
  const title = head.toSorted((a, b) => heightOf(b) - heightOf(a))[0];
  const servings = cells.flatMap(
    ({ text }) => text.match(/\b(?:serves|servings:?|makes) (\d+)/i)?.[1] ?? [],
  );
  return {
    title: title?.text,
    servings: servings.length ? Number(servings[0]) : undefined,
    ingredients: withLostFractions(ingredientsIn(ingredients)),
    steps: stepsIn(steps),
  };
}
