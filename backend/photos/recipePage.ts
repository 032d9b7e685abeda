import { foodIn } from '../foods/recogniser.ts';
import { withoutAsides } from './asides.ts';
import { inSmallLetters } from './capitals.ts';
import {
  beginsWithAmount,
  ingredientsInList,
  isFact,
  isHeading,
  isList,
  type Line,
  lineOf,
  numberedLines,
  partsOf,
  withoutNumber,
} from './pageParts.ts';
import { type Row, textOf } from './words.ts';

/** What the page of a cookbook says. */
export type RecipePage = {
  title?: string;
  servings?: number;
  ingredients: string[];
  steps: string[];
};

const isText = ({ text }: Line) => /\p{L}{3}/u.test(text);

/** "For the sauce", "Filling" */
const SUBHEADING =
  /^\W*(for|to) (the )?\w+( \w+){0,3}$|:$|^(the )?(pastry|dough|batter|crust|base|fillings?|toppings?|sauce|dressing|marinade|glaze|icing|frosting|garnish)$/i;

/**
 * Returns whether a line begins anew, although its first word would have fitted into the line above
 * it, which belongs to the same column.
 */
function beginsAnew(line: Line, above: Line, column: Line[]) {
  const end = Math.max(...column.map(({ right }) => right));
  const [word] = line.words;
  return above.right + (word.right - word.left) + line.letterHeight < end;
}

/** Joins lines to texts. `begins` tells which lines begin a text, given the one above them. */
function joinedTexts(lines: Line[], begins: (line: Line, above: Line, column: Line[]) => boolean) {
  const texts: string[] = [];
  lines.forEach((line, place) => {
    const above = lines[place - 1];
    const column = lines.filter(({ block }) => block === line.block);
    if (!above || begins(line, above, column)) texts.push(line.text);
    else texts[texts.length - 1] += ` ${line.text}`;
  });
  return texts;
}

/** "2 cup cream" is half a cup, where others are "3 cups". */
function withLostFractions(lines: string[]) {
  const hasPlurals = lines.some(line => /^\d+ (cups|teaspoons|tablespoons)\b/.test(line));
  return hasPlurals
    ? lines.map(line => line.replace(/^(?=[248] (cup|teaspoon|tablespoon)\b)/, '1/'))
    : lines;
}

const ingredient = (text: string) =>
  text
    .replace(/^[^\p{L}\p{N}½¼¾(]+/u, '')
    .replace(/^[Il|](?=\s|(cup|tsp|tbsp|teaspoon|tablespoon|lb|k?g|ml|large|small|medium)\b)/i, '1')
    .replace(/(?<=^(\d )?)[Il|](?=\/\d)/, '1')
    .replace(/(?<=^(\d )?)[VvYy](?=[24] )/, '1/')
    .replace(/^y(?= )/, '4')
    .replace(/^(\d\/) (?=\d )/, '$1')
    .replace(/^(\d)(?=\d\/\d)/, '$1 ')
    .replace(/^(\d+)(?=\p{L}{3})/u, '$1 ')
    // The letters "fl" are often printed as one.
    .replace(/(?<=\p{L} )(?<!\b(in|into|for) )four\b/u, 'flour')
    .replace(/\bthsp\b/, 'tbsp')
    .replace(/(?<=^\d+ )Ib\b/, 'lb');

/**
 * Returns whether a line names another food than the one above it: "black pepper" below "300 ml milk",
 * but not "milk" below "1 can coconut".
 */
function isOtherFood(line: Line, above: Line) {
  const [food, foodAbove] = [foodIn(line.text), foodIn(above.text)];
  const together = foodIn(`${above.text} ${line.text}`);
  const isNoFoodTogether = !together || together === food || together === foodAbove;
  return food && foodAbove && food !== foodAbove && isNoFoodTogether;
}

const CONTINUES = /^(and|or|plus|for|in|with|to|of|from)\b/;

/** A line with a small letter or a bracket can continue the one above it. */
const beginsIngredient = (line: Line, above: Line, column: Line[]) =>
  above.block !== line.block ||
  (!isList(above) &&
    (!/^[\p{Ll}(]/u.test(line.text) ||
      line.isMarked ||
      beginsWithAmount(line) ||
      beginsAnew(line, above, column) ||
      (!CONTINUES.test(line.text) && !/[,(-]$/.test(above.text) && !!isOtherFood(line, above))));

const ingredientsIn = (lines: Line[]) =>
  withLostFractions(
    joinedTexts(lines, beginsIngredient).flatMap(ingredientsInList).map(ingredient),
  );

const middleOf = ({ top, bottom }: Line) => (top + bottom) / 2;

/** Finds the steps, which begin with a number, or as a new paragraph. */
function stepsIn(lines: Line[]) {
  const endsSentence = ({ text }: Line) => /[.!?:)]$/.test(text);
  const distances = lines
    .slice(1)
    .map((line, place) => ({ above: lines[place], line }))
    // Others may begin a new paragraph.
    .filter(({ above, line }) => !endsSentence(above) && above.block === line.block)
    .map(({ above, line }) => middleOf(line) - middleOf(above))
    .sort((a, b) => a - b);
  const usualDistance = distances[Math.floor((distances.length - 1) / 4)];
  const isNewParagraph = (line: Line, above: Line) =>
    middleOf(line) - middleOf(above) > usualDistance * 1.2 && /^\p{Lu}/u.test(line.text);
  const numbered = numberedLines(lines);
  if (numbered.length > 0) {
    // A number may not have been read.
    const begins = (line: Line, above: Line) =>
      numbered.includes(line) || (endsSentence(above) && isNewParagraph(line, above));
    return joinedTexts(lines, begins).map(withoutNumber);
  }
  const sentences = lines.filter(({ text }) => /^\p{Lu}.*[.!?]$/u.test(text));
  /** Most steps take a single line, so their distance tells nothing. */
  const areShort = distances.length === 0 || sentences.length > lines.length * 0.7;
  return joinedTexts(lines, (line, above, column) => {
    const isAfterSentence = endsSentence(above);
    if (above.block !== line.block) return isAfterSentence;
    if (isNewParagraph(line, above)) return true;
    return isAfterSentence && (areShort || beginsAnew(line, above, column));
  });
}

/** Returns the largest text, which may take several lines. */
function titleIn(others: (Line | undefined)[]) {
  const largest = Math.max(...others.map(line => line?.letterHeight ?? 0));
  const isLarge = (line?: Line) =>
    line !== undefined && line.letterHeight > largest * 0.75 && !/^\(|\.$/.test(line.text);
  const start = others.findIndex(isLarge);
  const end = others.findIndex((line, place) => place > start && !isLarge(line));
  const title = others.slice(start, end < 0 ? undefined : end);
  return inSmallLetters(title.map(line => line?.text).join(' '));
}

/** Puts large figures above the steps in front of them, and leaves out the number of the page. */
const withTexts = (rows: Row[]) =>
  rows.flatMap((row, place) => {
    if (!/\p{L}/u.test(textOf(row))) return [];
    const above = rows[place - 1];
    const isNumbered = above?.block === row.block && /^\d{1,2}[.)]?$/.test(textOf(above));
    return isNumbered ? { ...row, words: [...above.words, ...row.words] } : row;
  });

const UNIT =
  '(?:k?g|m?l|[cd]l|oz|lbs?|pounds?|ounces?|cups?|tbsp|tsp|tablespoons?|teaspoons?|cloves?|slices?|cans?)\\b\\.?';
const AMOUNT = `[\\d½¼¾][\\d\\s./,½¼¾-]*(${UNIT})`;
/** "2", "1½ cups", "1 lb / 450 g", "1 cup (240 ml)" */
const ONLY_AMOUNT = new RegExp(`^${AMOUNT}?([\\s/|(]+${AMOUNT}\\)?)?$`, 'i');

/** Amounts may stand in a column of their own, and so may the numbers of steps. */
function withAmounts(rows: Row[]) {
  const amounts = new Map<Row, Row>();
  const isAmount = (row: Row) => ONLY_AMOUNT.test(textOf(row));
  const isInColumnOfAmounts = ({ block }: Row) => {
    const column = rows.filter(row => row.block === block);
    return column.filter(isAmount).length > column.length / 2;
  };
  for (const row of rows.filter(row => isAmount(row) && isInColumnOfAmounts(row))) {
    const { right, top, bottom } = lineOf(row);
    const [beside] = rows
      .filter(({ block, words: [word] }) => block !== row.block && word.left > right)
      .filter(({ words: [word] }) => Math.abs(word.top + word.bottom - top - bottom) < bottom - top)
      .sort((a, b) => a.words[0].left - b.words[0].left);
    if (beside) amounts.set(beside, row);
  }
  const joined = new Set(amounts.values());
  return rows
    .filter(row => !joined.has(row))
    .map(row => ({ ...row, words: [...(amounts.get(row)?.words ?? []), ...row.words] }));
}

/** Above the "Topping", the first group is often called like the dish: "Biscuits". */
function withoutOwnName(lines: Line[], hasGroups: boolean, title: string) {
  const [first] = lines;
  const isName =
    hasGroups &&
    first &&
    !beginsWithAmount(first) &&
    title.toLowerCase().includes(first.text.toLowerCase());
  return isName ? lines.slice(1) : lines;
}

const SERVINGS = /(?<=\b(serves|servings:?|makes) )\d+|\b\d+(?= (servings|portions|people)\b)/i;

export function recipeIn(rows: Row[]): RecipePage {
  const lines = withoutAsides(withTexts(withAmounts(rows)).map(lineOf));
  const parts = partsOf(lines);
  const linesOf = (part: string) =>
    lines.map((line, place) =>
      parts[place] === part && isText(line) && !isHeading(line) ? line : undefined,
    );
  const textsOf = (part: string) =>
    linesOf(part).filter(line => line && !SUBHEADING.test(line.text) && !isFact(line)) as Line[];
  const servings = lines.flatMap(({ text }) => text.match(SERVINGS)?.find(Number) ?? []);
  const title = titleIn(linesOf('other'));
  const hasGroups = linesOf('ingredient').some(line => line && SUBHEADING.test(line.text));
  return {
    title: title || undefined,
    servings: servings.length > 0 ? Number(servings[0]) : undefined,
    ingredients: ingredientsIn(withoutOwnName(textsOf('ingredient'), hasGroups, title)),
    steps: stepsIn(textsOf('step')),
  };
}
