import { withoutAsides } from './asides.ts';
import { inSmallLetters } from './capitals.ts';
import { ingredientsIn } from './ingredientTexts.ts';
import { partsByForm } from './pageForm.ts';
import { beginsWithAmount, isFact, isHeading, type Line, lineOf, partsOf } from './pageParts.ts';
import { median } from './statistics.ts';
import { stepsIn } from './stepTexts.ts';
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

/** "sauce" continues "1 cup soy". */
const isSubheading = ({ text }: Line) => /^\P{L}*\p{Lu}/u.test(text) && SUBHEADING.test(text);

const wordsOf = (text: string) => text.toLowerCase().match(/\p{L}{4,}/gu) ?? [];

/**
 * Finds the title, which may take several lines. It is large, and unlike the name of a website, its
 * words are repeated on the page.
 */
function titleIn(others: (Line | undefined)[], lines: Line[]) {
  const titles: Line[][] = [];
  others.forEach((line, place) => {
    if (!line || /^\(|[.,]$/.test(line.text)) return;
    const above = others[place - 1];
    const ratio = above ? line.typeSize / above.typeSize : 0;
    const isSameTitle = titles.at(-1)?.at(-1) === above && ratio > 0.8 && ratio < 1.25;
    if (isSameTitle && above?.block === line.block) titles[titles.length - 1].push(line);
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
  return inSmallLetters(title.map(({ text }) => text).join(' '));
}

/** Puts large figures above the steps in front of them, and leaves out the number of the page. */
const withTexts = (rows: Row[]) =>
  rows.flatMap((row, place) => {
    if (!/\p{L}/u.test(textOf(row))) return [];
    const above = rows[place - 1];
    const isNumbered = above?.block === row.block && /^(step )?\d{1,2}[.):]?$/i.test(textOf(above));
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
  const { ingredients, steps } = partsByForm(lines, parts);
  const textsOf = (part: Line[]) =>
    part.filter(line => isText(line) && !isHeading(line) && !isSubheading(line) && !isFact(line));
  const servings = lines.flatMap(({ text }) => text.match(SERVINGS)?.find(Number) ?? []);
  const others = lines.map(line =>
    isText(line) && !isHeading(line) && !ingredients.includes(line) && !steps.includes(line)
      ? line
      : undefined,
  );
  const title = titleIn(others, lines);
  const hasGroups = linesOf('ingredient').some(line => line && SUBHEADING.test(line.text));
  return {
    title: title || undefined,
    servings: servings.length > 0 ? Number(servings[0]) : undefined,
    ingredients: ingredientsIn(withoutOwnName(textsOf(ingredients), hasGroups, title)),
    steps: stepsIn(textsOf(steps)),
  };
}
