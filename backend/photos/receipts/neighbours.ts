import { median } from '../letters/statistics.ts';
import { type Row, textOf, type Word } from '../letters/words.ts';
import { type Entry, entryOf } from './receiptEntries.ts';
import { isPayment, isTotal } from './receiptTerms.ts';

// Another receipt may lie beside the photographed one, or below it, and its prices look
// like more of the same.

const PRICE = /\d[.,]\d\d\D{0,3}$/;
/** So many letters farther right, a price stands on another paper. */
const FARTHER = 1.8;

const letterWidthIn = (words: Word[]) =>
  median(words.map(({ left, right, text }) => (right - left) / text.length));

/** Leaves out what stands right of the column in which most prices end. */
function withoutPaperBeside(rows: Row[]): Row[] {
  const words = rows.flatMap(row => row.words);
  const letterWidth = letterWidthIn(words);
  const prices = rows.flatMap(row => row.words.find(({ text }) => PRICE.test(text)) ?? []);
  const end = median(prices.map(({ right }) => right));
  const beside = words.filter(
    ({ left, text }) => left > end + FARTHER * letterWidth && PRICE.test(text),
  );
  const edge = Math.min(...beside.map(({ left }) => left)) - letterWidth;
  return rows
    .map(row => ({ ...row, words: row.words.filter(({ left }) => left < edge) }))
    .filter(row => row.words.length > 0);
}

/** Returns the rows up to each total, which may be the last one of this receipt. */
function upToTotals(rows: Row[]) {
  const entries = rows.map(row => entryOf(textOf(row)));
  /** Below a product, "YOU PAY 2.49" tells what is left of its price. */
  const isOfProduct = ({ text }: Entry, place: number) =>
    /\byou pay\b/i.test(text) && !isPayment(entries[place + 1] ?? { text: '' });
  return entries.flatMap((entry, place) =>
    isTotal(entry) && !isOfProduct(entry, place) ? [rows.slice(0, place + 1)] : [],
  );
}

/** Returns the rows of a receipt without those that may belong to another one, in several ways. */
export const withoutNeighbours = (rows: Row[]): Row[][] => {
  const alone = withoutPaperBeside(rows);
  return [alone, ...upToTotals(alone)];
};
