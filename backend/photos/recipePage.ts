import { withoutAsides } from './asides.ts';
import { inSmallLetters } from './capitals.ts';
import { isHandwritten } from './doubts.ts';
import { ingredientsIn } from './ingredientTexts.ts';
import { partsByForm } from './pageForm.ts';
import {
  beginsWithAmount,
  isBullet,
  isFact,
  isHeading,
  type Line,
  lineOf,
  partsOf,
} from './pageParts.ts';
import { median } from './statistics.ts';
import { stepsIn } from './stepTexts.ts';
import { type Row, textOf } from './words.ts';

/** What the page of a cookbook says. */
export type RecipePage = {
  title?: string;
  servings?: number;
  ingredients: string[];
  /** Those that may be other ones on the page. */
  doubtfulIngredients: string[];
  steps: string[];
};

const isText = ({ text }: Line) => /\p{L}{3}/u.test(text);

/** "For the sauce", "Filling" */
const SUBHEADING =
  /^\W*(for|to) (the )?\w+( \w+){0,3}$|:$|^(the )?(pastry|dough|batter|crust|base|fillings?|toppings?|sauce|dressing|marinade|glaze|icing|frosting|garnish)$/i;

/** "sauce" continues "1 cup soy". */
const isSubheading = ({ text }: Line) => /^\P{L}*\p{Lu}/u.test(text) && SUBHEADING.test(text);

/** "PANTRY" */
const isInCapitals = (line: Line) => /^\P{Ll}{4,}$/u.test(line.text) && !beginsWithAmount(line);

const LONGEST_TITLE = 100;

const wordsOf = (text: string) => text.toLowerCase().match(/\p{L}{4,}/gu) ?? [];

/**
 * Finds the title, which may take several lines. It is large, and unlike the name of a website, its
 * words are repeated on the page.
 */
function titleIn(others: (Line | undefined)[], lines: Line[]) {
  const titles: Line[][] = [];
  others.forEach((line, place) => {
    if (!line || /^\(|[.,]$/.test(line.text)) return;
    // "4.9 from 20 votes" may stand beside it.
    const isAbove = (other?: Line) =>
      other && other.left < line.right && other.right > line.left && other.block === line.block;
    const above = others.slice(0, place).findLast(isAbove);
    const ratio = above ? line.typeSize / above.typeSize : 0;
    const title = titles.find(lines => lines.at(-1) === above);
    if (title && ratio > 0.8 && ratio < 1.25) title.push(line);
    else titles.push([line]);
  });
  const prominenceOf = (title: Line[]) => {
    const elsewhere = new Set(
      lines.flatMap(line => (title.includes(line) ? [] : wordsOf(line.text))),
    );
    const words = title.flatMap(({ text }) => wordsOf(text));
    const repeated = words.filter(word => elsewhere.has(word)).length / Math.max(words.length, 1);
    return median(title.map(({ typeSize }) => typeSize)) * (1 + 2 * repeated);
  };
  const [title = []] = titles
    .map(lines => ({ lines, prominence: prominenceOf(lines) }))
    .sort((one, other) => other.prominence - one.prominence)
    .map(({ lines }) => lines);
  const text = title.map(line => line.text).join(' ');
  // Where all text has one size, the title is right above the recipe.
  return inSmallLetters(text.length > LONGEST_TITLE ? (title.at(-1)?.text ?? '') : text);
}

/** Leaves out what was written into the margin, in front of a list with bullets. */
function withoutMargins(rows: Row[]) {
  const marks = rows.filter(row => lineOf(row).isMarked).map(({ words: [mark] }) => mark.left);
  if (marks.length < FEWEST_MARKS) return rows;
  const left = median(marks);
  return rows.map(row => {
    const mark = row.words.findIndex(
      ({ text, left: x, bottom, top }) => isBullet(text) && Math.abs(x - left) < bottom - top,
    );
    return mark > 0 ? { ...row, words: row.words.slice(mark) } : row;
  });
}
const FEWEST_MARKS = 3;

const isStepNumber = (row: Row) => /^(step )?\d{1,2}[.):]?$/i.test(textOf(row));

/** Puts "2" and "Step 2" in front of the text below them, and leaves out the number of the page. */
const withTexts = (rows: Row[]) =>
  rows.flatMap((row, place) => {
    const [above, below] = [rows[place - 1], rows[place + 1]];
    if (isStepNumber(row) && (below?.block === row.block || !/\p{L}/u.test(textOf(row)))) return [];
    if (!/\p{L}/u.test(textOf(row))) return [];
    const isNumbered = above?.block === row.block && isStepNumber(above);
    if (!isNumbered) return row;
    const [{ top, bottom }] = row.words;
    return {
      ...row,
      words: [...above.words.map(word => ({ ...word, top, bottom })), ...row.words],
    };
  });

const UNIT =
  '(?:k?g|m?l|[cd]l|oz|lbs?|pounds?|ounces?|cups?|tbsp|tsp|tablespoons?|teaspoons?|cloves?|slices?|cans?)\\b\\.?';
const AMOUNT = `[\\d½¼¾][\\d\\s./,½¼¾-]*(${UNIT})`;
/** "2", "1½ cups", "1 lb / 450 g", "1 cup (240 ml)" */
const ONLY_AMOUNT = new RegExp(`^${AMOUNT}?([\\s/|(]+${AMOUNT}\\)?)?$`, 'i');

/** "10z." among "12 oz." and "5 oz." */
const SHORT_WITH_FIGURE = /^[\dIl½¼¾].{0,9}$/;

/** Amounts may stand in a column of their own, and so may the numbers of steps. */
function withAmounts(rows: Row[]) {
  const amounts = new Map<Row, Row>();
  const isAmount = (row: Row) => ONLY_AMOUNT.test(textOf(row));
  const isInColumnOfAmounts = ({ block }: Row) => {
    const column = rows.filter(row => row.block === block);
    const areShort = column.every(row => SHORT_WITH_FIGURE.test(textOf(row)));
    return column.filter(isAmount).length > column.length / (areShort ? 4 : 2);
  };
  const isMisread = (row: Row) => SHORT_WITH_FIGURE.test(textOf(row));
  for (const row of rows.filter(
    row => (isAmount(row) || isMisread(row)) && isInColumnOfAmounts(row),
  )) {
    const { right, top, bottom } = lineOf(row);
    const [beside] = rows
      .filter(other => !lineOf(other).isMarked && !isAmount(other))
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
  const lines = withoutAsides(withTexts(withAmounts(withoutMargins(rows))).map(lineOf));
  const parts = partsOf(lines);
  const linesOf = (part: string) =>
    lines.map((line, place) =>
      parts[place] === part && isText(line) && !isHeading(line) ? line : undefined,
    );
  const { ingredients, steps } = partsByForm(lines, parts);
  const textsOf = (part: Line[]) => {
    const isOther = (line: Line) => isHeading(line) || isSubheading(line) || isFact(line);
    const texts = part.filter(line => isText(line) && !isOther(line));
    const areInCapitals = texts.filter(isInCapitals).length > texts.length / 2;
    return areInCapitals ? texts : texts.filter(line => !isInCapitals(line));
  };
  const servings = lines.flatMap(({ text }) => text.match(SERVINGS)?.find(Number) ?? []);
  const top = Math.min(...[...ingredients, ...steps].map(line => line.top));
  const canBeTitle = (line: Line) =>
    isText(line) &&
    line.top < top + line.letterHeight &&
    !isHeading(line) &&
    !ingredients.includes(line) &&
    !steps.includes(line);
  const others = lines.map(line => (canBeTitle(line) ? line : undefined));
  const title = titleIn(others, lines);
  const hasGroups = linesOf('ingredient').some(line => line && SUBHEADING.test(line.text));
  const isHard = isHandwritten(lines);
  const read = ingredientsIn(withoutOwnName(textsOf(ingredients), hasGroups, title));
  return {
    // Of a handwritten title, often only a few letters are right.
    title: (!isHard && title) || undefined,
    servings: servings.length > 0 ? Number(servings[0]) : undefined,
    ingredients: read.map(({ text }) => text),
    doubtfulIngredients: read
      .filter(({ isDoubtful }) => isDoubtful || isHard)
      .map(({ text }) => text),
    steps: stepsIn(textsOf(steps)),
  };
}
