import { alike } from './alike.ts';
import { dateOn } from './receiptDate.ts';
import {
  type Entry,
  entryOf,
  isPriceOf,
  makes,
  type Quantity,
  unitOf,
  withZeros,
} from './receiptEntries.ts';
import { cents, totalOf, withFittingSum } from './receiptSum.ts';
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

const SUMS = /\b(sub\s?-?total|total|balance|amount due|to pay)\b/i;
const SUBTOTAL = /\bsub\s?-?total\b/i;
const TAX = /^\W*(sales |state |city )?(tax|vat|gst|hst)\b/i;
const PAID = /\b(tend(er)?|change|cash|debit|credit|visa|mastercard|amex|discover)\b/i;
const DEPOSIT = /\b(dep(osit)?|crv|redemption)\b/i;
const VOID = /\bvoid(ed)?\b/i;

type Counted = Pick<ReceiptLine, 'quantity' | 'unit' | 'price' | 'isUnsure'>;

/**
 * Returns the number or weight of the products in a line. Misread zeros are corrected if only one
 * correction fits the price.
 */
function counted(printed: Quantity, price: number): Counted {
  const { quantity, unit, unitPrice } = printed;
  const fits = (reading: Quantity & { price: number }) => makes(reading, reading.price);
  const read = { ...printed, price };
  if (fits(read)) return { quantity, unit, price };
  const readings = [
    ...withZeros(quantity).map(value => ({ ...read, quantity: value })),
    ...withZeros(unitPrice).map(value => ({ ...read, unitPrice: value })),
    ...withZeros(price).map(value => ({ ...read, price: value })),
  ].filter(fits);
  if (readings.length !== 1) return { quantity, unit, price, isUnsure: true };
  return { quantity: readings[0].quantity, unit, price: readings[0].price };
}

/** Recognises the shop's codes for products, in which some zeros are read as letters. */
const isCode = (word: string) => /^[\dOPD©£]{5,}$/.test(word) && /\d{4}/.test(word);

/**
 * Returns the name in a line, which stands between the product's code and its price, or before
 * both.
 */
function withoutCode(text: string) {
  const words = text.trim().split(' ');
  const code = words.findIndex(isCode);
  const standsFirst = words.slice(0, code).every(word => word.length < 2);
  if (code < 0) return text.trim();
  return (standsFirst ? words.slice(code + 1) : words.slice(0, code)).join(' ');
}

const nameIn = (text: string) =>
  withoutCode(text)
    .replace(/(?<=[A-Z])0(?=[A-Z])/g, 'O')
    .replace(/(\d)[0O][Z2]$/, '$1OZ')
    .replace(/(\d)[0o][z2]$/, '$1oz')
    .replace(/[^\w)%&]+$/, '');

const hasName = (text: string) => /[a-z]{2}/i.test(nameIn(text));

/** Reads a row of a receipt with columns: "2 Fresh Basil 2.75", followed by the price of 5.50. */
function tableRow({ text, amount }: Entry): ReceiptLine | undefined {
  const [, quantity, unit, name, unitPrice] =
    text.match(/^([\d.]+|[lI|])\s(?:([l1I]b|kg|oz)\s)?(.+?)\s[$£€]?(\d+\.\d{2})$/) ?? [];
  if (!quantity || !amount) return;
  const parts = { quantity: Number(quantity) || 1, unitPrice: Number(unitPrice) };
  if (!makes(parts, amount)) return;
  return { text: name, quantity: parts.quantity, unit: unitOf(unit), price: amount };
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

/** A negative amount cancels the line of the same product, or else it is the last line's discount. */
function subtract(lines: ReceiptLine[], text: string, amount: number) {
  const cancelled = lines.findLastIndex(line => sameProduct(line, text, amount));
  const last = lines.at(-1);
  if (cancelled >= 0) lines.splice(cancelled, 1);
  else if (last) last.discount = (last.discount ?? 0) - amount;
}

/** Returns the products, which are printed between the shop's address and the sum. */
function linesIn(entries: Entry[]): ReceiptLine[] {
  const lines: ReceiptLine[] = [];
  const standsAbove = quantitiesStandAbove(entries);
  let quantityAbove: Quantity | undefined;
  let nameAbove: string | undefined;

  const add = (text: string, price: number, quantity?: Quantity) => {
    const numbers = quantity ? counted(quantity, price) : { quantity: 1, price };
    lines.push({ text: nameIn(text), ...numbers });
  };

  for (const entry of entries) {
    const { text, amount, quantity } = entry;
    if (quantity) {
      const last = lines.at(-1);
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
    nameAbove = undefined;
    if (amount < 0) subtract(lines, text, amount);
    else if (!DEPOSIT.test(text) && hasName(text)) {
      const row = tableRow(entry);
      if (row) lines.push(row);
      else add(text, amount, quantityAbove);
      quantityAbove = undefined;
    }
  }
  return lines;
}

/**
 * Returns the tax: the difference between the total and the sum of the products, without other
 * amounts printed between them.
 */
function taxIn(sums: Entry[], total: number) {
  const taxes = sums.slice(0, total).filter(({ text }) => TAX.test(text));
  if (taxes.length !== 1) return taxes.length ? totalOf(taxes) : undefined;
  const before = totalOf(sums.slice(0, total)) - totalOf(taxes);
  return total > 1 ? (cents(sums[total].amount) - cents(before)) / 100 : taxes[0].amount;
}

export function receiptIn(rows: Row[]): Receipt {
  const entries = rows.map(entryOf);
  const sum = entries.findIndex(({ text, amount }) => amount !== undefined && SUMS.test(text));
  const sums = sum < 0 ? [] : entries.slice(sum);
  const total = sums.findIndex(
    ({ text }) => SUMS.test(text) && !SUBTOTAL.test(text) && !PAID.test(text),
  );
  return {
    shop: entries.find(({ text }) => /[a-z]{3}/i.test(text))?.text,
    date: dateOn(rows.map(textOf)),
    lines: linesIn(withFittingSum(sum < 0 ? entries : entries.slice(0, sum), sums[0]?.amount)),
    tax: taxIn(sums, total),
    total: sums[total]?.amount,
  };
}
