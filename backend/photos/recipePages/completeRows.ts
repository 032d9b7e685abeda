import { median } from '../letters/statistics.ts';
import { type Row, textOf, type Word } from '../letters/words.ts';
import { isHeading } from './lineMeanings.ts';
import { isBullet, lineOf } from './printedLines.ts';

// Puts amounts and the numbers of steps in front of their texts, if they are printed
// above or beside them.

const FEWEST_MARKS = 3;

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

const UNIT =
  '(?:k?g|m?l|[cd]l|oz|lbs?|pounds?|ounces?|cups?|tbsp|tsp|tablespoons?|teaspoons?|cloves?|slices?|cans?|sticks?|pkgs?|qts?|pts?|c|t)\\b\\.?';
const AMOUNT = `[\\d½¼¾][\\d\\s./,½¼¾-]*(${UNIT})`;
/** "2", "1½ cups", "1 lb / 450 g", "1 cup (240 ml)" */
const ONLY_AMOUNT = new RegExp(`^${AMOUNT}?([\\s/|(]+${AMOUNT}\\)?)?$`, 'i');

/** A one on its own is often read as a letter. */
const ONE = /^[IlTJ|]$/;
const withOne = (row: Row): Row =>
  ONE.test(textOf(row)) ? { ...row, words: [{ ...row.words[0], text: '1' }] } : row;

const isStepNumber = (row: Row) => /^(step )?\d{1,2}[.):]?$/i.test(textOf(row));

/** "10 oz", but not "11/17/2020" */
const isAmountWithUnit = (row: Row) => !!textOf(row).match(ONLY_AMOUNT)?.[1];

/** A single amount may be a misread word. */
const FEWEST_ABOVE = 2;

/**
 * Puts rows together with the text that they begin, such as "2", "Step 2" and "10 oz", and leaves out
 * the number of the page.
 */
function withTexts(rows: Row[]) {
  const aboveTexts = rows.filter((row, place) => rows[place + 1]?.block === row.block);
  const amounts = aboveTexts.filter(
    row => isAmountWithUnit(row) && /^\p{L}/u.test(textOf(rows[rows.indexOf(row) + 1])),
  );
  const beginnings = new Set([
    ...aboveTexts.filter(isStepNumber),
    ...(amounts.length >= FEWEST_ABOVE ? amounts : []),
  ]);
  return rows.flatMap((row, place) => {
    const above = rows[place - 1];
    if (beginnings.has(row) || !/\p{L}/u.test(textOf(row))) return [];
    if (!beginnings.has(above)) return row;
    const [{ top, bottom }] = row.words;
    return {
      ...row,
      words: [...above.words.map(word => ({ ...word, top, bottom })), ...row.words],
    };
  });
}

/** "10z." among "12 oz." and "5 oz." */
const SHORT_WITH_FIGURE = /^[\dIl½¼¾].{0,9}$/;
const MOSTLY = 0.75;

const isAmount = (row: Row) => ONLY_AMOUNT.test(textOf(row));
const isShort = (row: Row) => SHORT_WITH_FIGURE.test(textOf(row));

const FEWEST_IN_TABLE = 4;
const NUTRIENT = /\b(calories|protein|carb(ohydrate)?s|sodium|cholesterol)\b/i;

/** Returns whether a column holds amounts. A title may stand above them, and a text below. */
function areAmounts(column: Row[]) {
  const rows = column.filter(row => !isHeading(lineOf(row)));
  const table = rows.slice(rows.findIndex(isShort), rows.findLastIndex(isShort) + 1);
  const all = table.length >= FEWEST_IN_TABLE ? table : rows;
  const areShort = all.filter(isShort).length > MOSTLY * all.length;
  return all.filter(isAmount).length > all.length / (areShort ? 4 : 2);
}

/**
 * Amounts may stand in a column of their own, in front of the names or behind them, and so may the
 * numbers of steps. Tables for several countries have more than one such column.
 */
function withAmounts(printed: Row[]) {
  const rows = printed.map(withOne);
  const amounts = new Map<Row, Row>();
  const besides = rows
    .filter(row => isAmount(row) || isShort(row))
    .filter(({ block }) => areAmounts(rows.filter(row => row.block === block)))
    .map(row => ({
      row,
      ...namesBeside(
        row,
        rows.filter(other => !isAmount(other)),
      ),
    }));
  const joined = new Set<Row>();
  for (const { row, behind } of besides) {
    if (!behind) continue;
    amounts.set(behind, row);
    joined.add(row);
  }
  const inTable = besides.filter(
    ({ behind, inFront }) => !behind && inFront && hasWord(inFront.words),
  );
  const isTable =
    inTable.length >= FEWEST_IN_TABLE &&
    !inTable.some(({ inFront }) => inFront && NUTRIENT.test(textOf(inFront)));
  for (const { row, inFront } of isTable ? inTable : []) {
    if (inFront && !amounts.has(inFront)) amounts.set(inFront, row);
    joined.add(row);
  }
  return rows
    .filter(row => !joined.has(row))
    .map(row => ({ ...row, words: [...(amounts.get(row)?.words ?? []), ...row.words] }));
}

/** Returns the nearest texts that stand in the same row as an amount, on both sides of it. */
function namesBeside(amount: Row, texts: Row[]) {
  const { left, right, top, bottom } = lineOf(amount);
  const beside = texts
    .filter(row => row.block !== amount.block && !lineOf(row).isMarked)
    .filter(({ words: [word] }) => Math.abs(word.top + word.bottom - top - bottom) < bottom - top)
    .sort((one, other) => one.words[0].left - other.words[0].left);
  return {
    behind: beside.find(({ words: [word] }) => word.left > right),
    inFront: beside.findLast(({ words }) => words[words.length - 1].right < left),
  };
}

const hasWord = (words: Word[]) => words.some(({ text }) => /\p{L}{3}/u.test(text));

/** So much larger letters belong to a title. */
const LARGER = 1.4;

/** Parts titles from what stands beside them in other letters: "SCONES    Makes 4 servings". */
function partedBySize(row: Row): Row[] {
  const heightOf = ({ top, bottom }: Word) => bottom - top;
  const end = row.words.findIndex((word, place) => {
    const ratio = place > 0 ? heightOf(row.words[place - 1]) / heightOf(word) : 1;
    return ratio > LARGER || ratio < 1 / LARGER;
  });
  const [part, rest] = [row.words.slice(0, end), row.words.slice(end)];
  return end > 0 && hasWord(part) && hasWord(rest)
    ? [{ ...row, words: part }, ...partedBySize({ ...row, words: rest })]
    : [row];
}

/** Tables for bakers and of nutrients have a column of percentages. */
const isPercentage = (row: Row) => /^\d{1,3} ?%$/.test(textOf(row));

export const completeRows = (rows: Row[]) =>
  withTexts(
    withAmounts(withoutMargins(rows.filter(row => !isPercentage(row)).flatMap(partedBySize))),
  );
