import { alike } from './alike.ts';
import { dateOn } from './receiptDate.ts';
import {
  type Entry,
  entryOf,
  isPriceOf,
  makes,
  printedIn,
  type Quantity,
  unitOf,
  withSigns,
  withZeros,
} from './receiptEntries.ts';
import { hasName, nameIn, withoutLeadingNumbers } from './receiptNames.ts';
import { cents, totalOf, withFittingSum } from './receiptSum.ts';
import { isFee, isPayment, isSubtotal, isTax, isTold, isTotal } from './receiptTerms.ts';
import { type Row, textOf } from './words.ts';

/** One product on a receipt, as it is printed there. */
export type ReceiptLine = {
  text: string;
  quantity: number;
  unit?: 'lb' | 'kg' | 'oz';
  /** The price of the whole line before the discount. */
  price: number;
  discount?: number;
  /** True if the numbers of the line don't fit together, so that the user should check them. */
  isUnsure?: true;
};

export type Receipt = {
  shop?: string;
  date?: string;
  lines: ReceiptLine[];
  tax?: number;
  total?: number;
};

const VOID = /\bvoid(ed)?\b/i;

type Counted = Pick<ReceiptLine, 'quantity' | 'unit' | 'price' | 'isUnsure'>;

type Reading = Quantity & { price: number };

/** The number of products follows from the prices if it can't be read: "b Ea. @ 0.25". */
const withNumber = (reading: Reading): Reading => ({
  ...reading,
  quantity: reading.quantity || Math.round(reading.price / reading.unitPrice),
});

/**
 * Returns the number or weight of the products in a line. Misread zeros are corrected if only one
 * correction fits the price.
 */
function counted(printed: Quantity, printedPrice: number): Counted {
  const { quantity, unit, unitPrice } = printed;
  const read = { ...printed, price: printedPrice };
  const corrected = [
    ...withZeros(quantity, unit ? 3 : 0).map(value => ({ ...read, quantity: value })),
    ...withZeros(unitPrice).map(value => ({ ...read, unitPrice: value })),
    ...withZeros(printedPrice).map(value => ({ ...read, price: value })),
  ];
  for (const readings of [[read], corrected]) {
    const fitting = readings.map(withNumber).filter(reading => makes(reading, reading.price));
    if (fitting.length === 1)
      return { quantity: fitting[0].quantity, unit, price: fitting[0].price };
  }
  return { quantity: quantity || 1, unit, price: printedPrice, isUnsure: true };
}

/** Reads a row of a receipt with columns: "2 Fresh Basil 2.75", followed by the price of 5.50. */
function tableRow({ text, amount, count }: Entry): ReceiptLine | undefined {
  const [, quantity, unit, name, unitPrice] =
    `${count ?? ''} ${text}`
      .trim()
      .match(/^([\d.]+|[lI|])\s+(?:([l1I]b|kg|oz)\s+)?(.+?)\s+[$£€]?(\d+\.\d{2})$/) ?? [];
  if (!quantity || !amount) return;
  const parts = { quantity: Number(quantity) || 1, unitPrice: Number(unitPrice) };
  if (!makes(parts, amount)) return;
  return { text: nameIn(name), quantity: parts.quantity, unit: unitOf(unit), price: amount };
}

/**
 * Returns whether quantities are printed above their products. The place at which more of the
 * amounts fit is the right one.
 */
function quantitiesStandAbove(entries: Entry[]) {
  const above = entries.filter((entry, index) => isPriceOf(entries[index + 1], entry));
  return (
    above.length > entries.filter((entry, index) => isPriceOf(entries[index - 1], entry)).length
  );
}

const sameProduct = (line: ReceiptLine, text: string, amount: number) =>
  line.price === -amount && alike(line.text, nameIn(text.replace(VOID, ''))) > 0.7;

/**
 * A negative amount cancels the line of the same product, or else it is the last line's discount.
 * One that is higher than the price is about several products.
 */
function subtract(lines: ReceiptLine[], text: string, amount: number) {
  const cancelled = lines.findLastIndex(line => sameProduct(line, text, amount));
  const last = lines.at(-1);
  if (cancelled >= 0) lines.splice(cancelled, 1);
  else if (last && last.price >= -amount) last.discount = (last.discount ?? 0) - amount;
}

/** Returns the products, which are printed between the shop's address and the sum. */
function linesIn(entries: Entry[]): ReceiptLine[] {
  const lines: ReceiptLine[] = [];
  const standsAbove = quantitiesStandAbove(entries);
  let quantityAbove: Quantity | undefined;
  let nameAbove: string | undefined;
  /** The line that a quantity below belongs to, unless it counts deposits. */
  let last: ReceiptLine | undefined;

  const add = (text: string, price: number, quantity?: Quantity, count = 1) => {
    const numbers = quantity ? counted(quantity, price) : { quantity: count, price };
    lines.push({ text: nameIn(text), ...numbers });
    last = lines.at(-1);
  };

  for (const entry of entries) {
    const { text, amount, quantity } = entry;
    if (quantity) {
      if (amount !== undefined && nameAbove) add(nameAbove, amount, quantity);
      else if (standsAbove) quantityAbove = quantity;
      else if (last) Object.assign(last, counted(quantity, last.price));
      nameAbove = undefined;
      continue;
    }
    if (amount === undefined) {
      if (hasName(text)) nameAbove = text;
      continue;
    }
    if (amount < 0) subtract(lines, text, amount);
    else if (isFee(entry)) last = undefined;
    else if (hasName(text)) {
      const row = tableRow(entry);
      if (row) last = lines[lines.push(row) - 1];
      else add(text, amount, quantityAbove, entry.count);
      quantityAbove = undefined;
    } else if (nameAbove) add(nameAbove, amount);
    nameAbove = undefined;
  }
  return lines;
}

/** "RegPrice 1.38" and "Savings .38-" only explain the price of 1.00 above them. */
const isExplained = (entry: Entry, before: Entry[]) => {
  const usual = before.at(-1);
  const price = cents(usual?.amount) + cents(entry.amount);
  return (
    usual !== undefined &&
    isTold(usual) &&
    before.slice(-4, -1).some(({ amount }) => amount !== undefined && cents(amount) === price)
  );
};

const withoutTold = (entries: Entry[]) =>
  entries.filter((entry, place) => !isTold(entry) && !isExplained(entry, entries.slice(0, place)));

/** Returns the total, which is the last one above the payment: "Order Total", "Grand Total". */
function totalIn(sums: Entry[]) {
  const payment = sums.findIndex(isPayment);
  const above = sums.slice(0, payment < 0 ? undefined : payment).findLastIndex(isTotal);
  return above < 0 ? sums.findIndex(isTotal) : above;
}

/**
 * Returns the tax: what the total is higher than the products, if these are certain. Otherwise it is
 * what is printed, with corrected zeros. Several taxes may be followed by their sum.
 */
function taxIn(products: Entry[], sums: Entry[], total: number) {
  const above = sums.slice(0, Math.max(total, 0));
  const taxes = above.filter(isTax);
  if (taxes.length === 0) return undefined;
  const [first] = sums;
  const sum = sums[total].amount;
  const addends = above.filter(entry => entry === first || !isTotal(entry));
  const untaxed = [...(isTax(first) ? products : []), ...addends.filter(entry => !isTax(entry))];
  const difference = (cents(sum) - cents(totalOf(untaxed))) / 100;
  const isCertain = cents(totalOf(products)) === cents(first.amount) && difference > 0;
  const readings = [0, taxes.at(-1)?.amount, ...withZeros(totalOf(taxes))];
  if (isCertain || readings.includes(difference)) return difference;
  return totalOf(withFittingSum(addends, sum).filter(isTax));
}

/** "TAX .52 BAL 40.74" are two amounts. */
function withTaxApart(row: Row): Row[] {
  const place = row.words.findIndex(({ text }) => /^bal(ance)?$/i.test(text));
  const before = row.words.slice(0, place);
  const isTaxBefore = /\btax\b.*\.\d\d$/i.test(before.map(({ text }) => text).join(' '));
  return place > 0 && isTaxBefore
    ? [{ words: before }, { ...row, words: row.words.slice(place) }]
    : [row];
}

export function receiptIn(rows: Row[]): Receipt {
  const printed = rows.flatMap(withTaxApart);
  const entries = withSigns(printed.map(printedIn)).map((text, place) =>
    entryOf(text, printed[place].priceAgain),
  );
  const sum = entries.findIndex(entry => isSubtotal(entry) || isTotal(entry) || isTax(entry));
  const sums = sum < 0 ? [] : entries.slice(sum);
  const total = totalIn(sums);
  const products = withFittingSum(
    withoutTold(withoutLeadingNumbers(sum < 0 ? entries : entries.slice(0, sum))),
    sums[0]?.amount,
  );
  return {
    shop: entries.find(({ text }) => /[a-z]{3}/i.test(text))?.text.replace(/\s+/g, ' '),
    date: dateOn(rows.map(textOf)),
    lines: linesIn(products),
    tax: taxIn(products, sums, total),
    total: sums[total]?.amount,
  };
}
