import { type Row, textOf } from '../letters/words.ts';
import { withoutMisreadCodes, withoutNumbers, withoutTaxInFront } from './besideNames.ts';
import { onlyCounting } from './countingAmounts.ts';
import { withOtherAmounts, withProvedAmounts } from './doubtfulAmounts.ts';
import { withKnownWords } from './knownWords.ts';
import { receiptsBeside, withoutOtherPapers, withoutOtherReceipts } from './otherPapers.ts';
import { rowsBesideColumn, withPointsInColumn } from './priceColumn.ts';
import { dateOn } from './receiptDate.ts';
import { type Entry, entryOf } from './receiptEntries.ts';
import { linesIn } from './receiptLines.ts';
import {
  withCounts,
  withFittingQuantities,
  withPricesOnce,
  withUsualPrices,
  withWeighedPrices,
} from './receiptPrices.ts';
import type { ReceiptLine } from './receiptProducts.ts';
import { shopOn } from './receiptShop.ts';
import { withFittingSum, withPricesOfQuantities } from './receiptSum.ts';
import { isTax } from './receiptTerms.ts';
import { printedTexts } from './receiptTexts.ts';
import { areInAgreement, startOfSums, sumsOfProducts, totalsIn } from './receiptTotals.ts';
import { withWholeNames } from './wrappedNames.ts';

export type Receipt = {
  shop?: string;
  date?: string;
  lines: ReceiptLine[];
  tax?: number;
  total?: number;
  /** True if the lines don't make the total, so that some may be missing. */
  isIncomplete?: true;
};

/** "TAX .52 BAL 40.74" are two amounts, also if the point wasn't read. */
function withBalanceApart(row: Row): Row[] {
  const place = row.words.findIndex(({ text }) => /^bal(ance)?$/i.test(text));
  const before = row.words.slice(0, Math.max(place, 0));
  if (!/\btax\b.*\d\d$/i.test(textOf({ words: before }))) return [row];
  const tax = before.map(word => ({ ...word, text: word.text.replace(/^(?=\d\d$)/, '.') }));
  return [{ words: tax }, { ...row, words: row.words.slice(place) }];
}

/**
 * These stand between a product and its quantity or price: "0.00 lb TARE WEIGHT", "Reg $12.99/lb".
 */
const EXPLANATION =
  /^(?:[\d.,O]+ ?[l1I]b )?tare\W*we\w+\W*[\dO., ]*(?:[l1I]b|kg)?$|\bprice you p[ao]y\b|^reg(?:ular)? ?[$£€]?\d*\.\d\d ?\/ ?\w+$/i;

function entriesOn(rows: Row[]): Entry[] {
  const remarks = rowsBesideColumn(rows);
  return printedTexts(rows).flatMap((text, place): Entry[] => {
    if (EXPLANATION.test(text)) return [];
    const entry = withOtherAmounts(entryOf(text), text, rows[place]);
    return [remarks.has(place) && !isTax(entry) ? { ...entry, isRemark: true } : entry];
  });
}

const lettersIn = (text: string, letters: RegExp) => text.match(letters)?.length ?? 0;

/** Most tills only print capitals. Then small letters were misread: "FikM TOFU". */
function inCapitals(lines: ReceiptLine[]) {
  const texts = lines.map(({ text }) => text).join();
  const areCapitals = lettersIn(texts, /\p{Lu}/gu) > 9 * lettersIn(texts, /\p{Ll}/gu);
  return areCapitals ? lines.map(line => ({ ...line, text: line.text.toUpperCase() })) : lines;
}

/** Each of these relies on the ones before. */
const STEPS: ((entries: Entry[]) => Entry[])[] = [
  withFittingQuantities,
  withPricesOnce,
  withCounts,
  withProvedAmounts,
  withWeighedPrices,
  withUsualPrices,
  withoutTaxInFront,
  withoutMisreadCodes,
  withoutNumbers,
];

function readReceipt(rows: Row[]): Receipt {
  const single = withPointsInColumn(rows.flatMap(withBalanceApart));
  const entries = entriesOn(withKnownWords(single));
  const start = startOfSums(entries);
  const sums = entries.slice(start);
  const printedSums = sumsOfProducts(sums);
  const printed = STEPS.reduce(
    (products, step) => step(products),
    withWholeNames(entries.slice(0, start), single),
  );
  const read = withPricesOfQuantities(onlyCounting(printed, printedSums[0]), printedSums);
  const products = withFittingSum(read, printedSums);
  const totals = totalsIn(products, sums);
  // Corrected amounts make the sum too, but other ones may have been misread.
  const areSure = areInAgreement(read, sums, totals.total);
  const lines = linesIn(products);
  return {
    shop: shopOn(single, entries, start),
    date: dateOn(rows.map(textOf)),
    lines: inCapitals(lines.filter(({ text }) => text)),
    ...totals,
    isIncomplete: areSure && lines.every(({ text }) => text) ? undefined : true,
  };
}

export function receiptIn(photographed: Row[]): Receipt {
  const rows = withoutOtherPapers(photographed);
  const isComplete = ({ isIncomplete }: Receipt) => !isIncomplete;
  const whole = receiptsBeside(rows).map(readReceipt).find(isComplete);
  if (whole) return whole;
  const receipt = readReceipt(rows);
  if (isComplete(receipt)) return receipt;
  return withoutOtherReceipts(rows).map(readReceipt).find(isComplete) ?? receipt;
}
