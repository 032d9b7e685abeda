import { median } from '../letters/statistics.ts';
import { letterWidthOf, type Row, textOf, type Word } from '../letters/words.ts';
import { type Entry, entryOf } from './receiptEntries.ts';
import { isPayment, isTotal } from './receiptTerms.ts';

// Another paper may lie beside the photographed receipt or below it, so that its text seems to belong
// to the rows.

/** Between two papers is a white strip at least so many letters wide. */
const NARROWEST = 2.5;
/** A photo is never quite straight: how far to the side the strip may run on its way down. */
const LEANS = Array.from({ length: 21 }, (_, place) => (place - 10) / 100);
/** So many products make a receipt. */
const FEWEST_PRODUCTS = 3;
const NEARLY_ALL = 0.8;

const PRICE = /\d[.,]\d\d/;

const hasWord = ({ words }: Row) => words.some(({ text }) => /\p{L}{3}/u.test(text));

/** Counts the rows with a name in front of a price. */
const countProducts = (rows: Row[]) =>
  rows.filter(({ words }) => {
    const name = words.findIndex(word => hasWord({ words: [word] }));
    return name >= 0 && words.slice(name).some(({ text }) => PRICE.test(text));
  }).length;

/** A column of amounts or codes belongs to the names beside it. */
const isPaper = (rows: Row[]) =>
  2 * rows.filter(({ words }) => words.some(({ text }) => /\p{L}{2}/u.test(text))).length >=
  rows.length;

const leaning = ({ left, right, top }: Word, lean: number) => ({
  left: left - lean * top,
  right: right - lean * top,
});

type Strip = { lean: number; left: number; right: number };

/** Returns the strips that no word crosses. */
function stripsIn(words: Word[], lean: number, narrowest: number): Strip[] {
  const places = words.map(word => leaning(word, lean)).sort((one, other) => one.left - other.left);
  let end = places[0]?.right ?? 0;
  return places.flatMap(({ left, right }) => {
    const strip = { lean, left: end, right: left };
    end = Math.max(end, right);
    return strip.right - strip.left > narrowest ? strip : [];
  });
}

const rowsWith = (rows: Row[], isIn: (word: Word) => boolean) =>
  rows
    .map(row => ({ ...row, words: row.words.filter(isIn) }))
    .filter(({ words }) => words.length > 0);

/**
 * Returns the rows of two papers beside each other, or nothing if there is only one. The strip
 * between names and prices parts products.
 */
function papersIn(rows: Row[]): Row[][] | undefined {
  const words = rows.flatMap(row => row.words);
  const letterWidth = letterWidthOf(words);
  const ways = LEANS.flatMap(lean => stripsIn(words, lean, NARROWEST * letterWidth)).map(strip => {
    const papers = [
      rowsWith(rows, word => leaning(word, strip.lean).right <= strip.left),
      rowsWith(rows, word => leaning(word, strip.lean).left >= strip.right),
    ];
    const products = papers.reduce((sum, paper) => sum + countProducts(paper), 0);
    return { papers, products, width: strip.right - strip.left };
  });
  const most = Math.max(countProducts(rows), ...ways.map(({ products }) => products));
  const [widest] = ways
    .filter(({ papers, products }) => products >= NEARLY_ALL * most && papers.every(isPaper))
    .sort((one, other) => other.width - one.width);
  return widest?.papers;
}

/** Returns the rows of a receipt without what stands on a paper beside it. */
export function withoutOtherPapers(rows: Row[]): Row[] {
  const receipts = papersIn(rows)?.filter(paper => countProducts(paper) >= FEWEST_PRODUCTS);
  return receipts?.length === 1 ? withoutOtherPapers(receipts[0]) : rows;
}

/** Returns the rows of two receipts that lie beside each other. */
export function receiptsBeside(rows: Row[]): Row[][] {
  const papers = papersIn(rows) ?? [];
  return papers.every(paper => countProducts(paper) >= FEWEST_PRODUCTS) ? papers : [];
}

const PRICE_AT_END = /\d[.,]\d\d\D{0,3}$/;
/** So many letters farther right, a price stands on another paper. */
const FARTHER = 1.8;

/** Leaves out what stands right of the column in which most prices end. */
function withoutPricesBeside(rows: Row[]): Row[] {
  const words = rows.flatMap(row => row.words);
  const letterWidth = letterWidthOf(words);
  const prices = rows.flatMap(row => row.words.find(({ text }) => PRICE_AT_END.test(text)) ?? []);
  const end = median(prices.map(({ right }) => right));
  const beside = words.filter(
    ({ left, text }) => left > end + FARTHER * letterWidth && PRICE_AT_END.test(text),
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

/**
 * Returns the rows of a receipt without those that may belong to a part of another one, in several
 * ways.
 */
export const withoutOtherReceipts = (rows: Row[]): Row[][] => {
  const alone = withoutPricesBeside(rows);
  return [alone, ...upToTotals(alone)];
};
