import { alike } from './alike.ts';
import { dateOn } from './receiptDate.ts';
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

/** A price may be followed by a letter for its tax, which is sometimes read as a digit. */
const AMOUNT =
  /(-?)\s?[$£€]?\s?([\dOQ]{1,4})\s?[.,:]\s?(\d{2})\s?(-?)['’.:]?(?:\s?[A-Z][A-Za-z]?|\d)?$/;

const SUMS = /\b(sub\s?-?total|total|balance|amount due|to pay)\b/i;
const SUBTOTAL = /\bsub\s?-?total\b/i;
const TAX = /^\W*(sales |state |city )?(tax|vat|gst|hst)\b/i;
const PAID = /\b(tend(er)?|change|cash|debit|credit|visa|mastercard|amex|discover)\b/i;
const DEPOSIT = /\b(dep(osit)?|crv|redemption)\b/i;
const VOID = /\bvoid(ed)?\b/i;

type Entry = {
  text: string;
  amount?: number;
  /** The amount that was read when the price was looked at again. */
  amountAgain?: number;
  quantity?: Quantity;
};

function amountIn(text: string) {
  const [printed, minus, whole, cents, minusBehind] = text.match(AMOUNT) ?? [];
  if (!printed) return {};
  const value = Number(`${whole.replace(/\D/g, '0')}.${cents}`);
  return { printed, amount: minus || minusBehind ? -value : value };
}

function entryOf(row: Row): Entry {
  const text = textOf(row)
    .replace(/^[^\w#$£€]+/, '')
    .replace(/[^\w)%&.-]+$/, '');
  const quantity = quantityIn(text);
  if (quantity) return { text, quantity };
  const { printed, amount } = amountIn(text);
  const { amount: amountAgain } = amountIn(row.priceAgain ?? '');
  const misread = amountAgain === undefined ? '' : (text.match(/ \S*\d\S*( \w{1,2})?$/)?.[0] ?? '');
  const before = text.slice(0, text.length - (printed ?? misread).length).trim();
  return {
    text: before,
    amount: amount ?? amountAgain,
    amountAgain,
    quantity: quantityIn(before),
  };
}

type Quantity = { quantity: number; unit?: ReceiptLine['unit']; unitPrice: number };

const QUANTITY =
  /^(\d+(?:\.\d+)?)\s?([l1IW]b|kg|oz)?\s?[@©®&]\s?[$£€©]?\s?(\d*[.,]\d{2})(?:\s?\/\s?\w+)?$/i;
/**
 * The sign "@" is sometimes read as a digit: "4 @ 0.89" as "400.89", and "1.3 lb @ 1.29" as "1.3 1b
 * 0 1.29".
 */
const QUANTITY_WITHOUT_SIGN =
  /^(\d{1,2}|\d+\.\d+ (?=[l1IW]b|kg))([l1IW]b|kg)?\s?[01489Q]\s?(\d{1,3}[.,:]\d{2})(?:\s?\/\s?\w+)?$/;

const unitOf = (unit?: string) =>
  unit?.toLowerCase().replace(/^[1w]b/, 'lb') as ReceiptLine['unit'];

function quantityIn(text: string): Quantity | undefined {
  const [, quantity, unit, unitPrice] =
    text.match(QUANTITY) ?? text.match(QUANTITY_WITHOUT_SIGN) ?? [];
  if (!quantity) return;
  const price = Number(unitPrice.replace(/[,:]/, '.'));
  return { quantity: Number(quantity), unit: unitOf(unit), unitPrice: price };
}

const makes = ({ quantity, unitPrice }: Quantity, price: number) =>
  Math.abs(quantity * unitPrice - price) < 0.015;

/**
 * Returns the numbers that may be printed instead of this one, because a crossed zero is sometimes
 * read as an 8 or a 6.
 */
const withZeros = (amount: number) => {
  const digits = amount.toFixed(2);
  return [...digits.matchAll(/[689]/g)].map(({ index }) =>
    Number(`${digits.slice(0, index)}0${digits.slice(index + 1)}`),
  );
};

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

const isPriceOf = (price?: Entry, counted?: Entry) =>
  price?.amount !== undefined && !!counted?.quantity && makes(counted.quantity, price.amount);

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

/** Returns the products, which are printed between the shop's address and the sum. */
function linesIn(entries: Entry[]): ReceiptLine[] {
  const lines: ReceiptLine[] = [];
  const standsAbove = quantitiesStandAbove(entries);
  let unnamed: Quantity | undefined;
  let unpriced: string | undefined;

  const add = (text: string, price: number, quantity?: Quantity) => {
    const numbers = quantity ? counted(quantity, price) : { quantity: 1, price };
    lines.push({ text: nameIn(text), ...numbers });
  };

  for (const entry of entries) {
    const { text, amount, quantity } = entry;
    if (quantity) {
      const last = lines.at(-1);
      if (amount !== undefined && unpriced) add(unpriced, amount, quantity);
      else if (standsAbove) unnamed = quantity;
      else if (last) Object.assign(last, counted(quantity, last.price));
      unpriced = undefined;
      continue;
    }
    if (amount === undefined) {
      if (hasName(text)) unpriced = text;
      continue;
    }
    unpriced = undefined;
    if (amount < 0) {
      const voided = lines.findLastIndex(line => sameProduct(line, text, amount));
      const last = lines.at(-1);
      if (voided >= 0) lines.splice(voided, 1);
      else if (last) last.discount = (last.discount ?? 0) - amount;
    } else if (!DEPOSIT.test(text) && hasName(text)) {
      const row = tableRow(entry);
      if (row) lines.push(row);
      else add(text, amount, unnamed);
      unnamed = undefined;
    }
  }
  return lines;
}

const cents = (amount = 0) => Math.round(amount * 100);
const totalOf = (entries: Entry[]) =>
  entries.reduce((all, { amount }) => all + cents(amount), 0) / 100;

type Readings = (entry: Entry) => number[];

/** Returns all ways to correct the amounts in this number of places. */
function* otherReadings(
  entries: Entry[],
  readingsOf: Readings,
  changes: number,
  from = 0,
): Generator<Entry[]> {
  if (changes === 0) yield entries;
  for (let index = from; changes > 0 && index < entries.length; index++) {
    if (isProved(entries, index)) continue;
    for (const amount of readingsOf(entries[index])) {
      const other = entries.with(index, { ...entries[index], amount });
      yield* otherReadings(other, readingsOf, changes - 1, index + 1);
    }
  }
}

const atSecondLook: Readings = ({ amount, amountAgain }) =>
  amountAgain !== undefined && amountAgain !== amount ? [amountAgain] : [];
const asZeros: Readings = ({ amount }) => withZeros(amount ?? 0);

/** Returns whether the price fits the printed quantity and is therefore certain. */
const isProved = (entries: Entry[], index: number) =>
  [-1, 0, 1].some(step => isPriceOf(entries[index], entries[index + step]));

/**
 * Corrects misread amounts if their sum isn't the printed one and there is only one correction that
 * fits.
 */
function withFittingSum(entries: Entry[], sum: number | undefined): Entry[] {
  if (!sum) return entries;
  const fits = (read: Entry[]) => cents(sum) === cents(totalOf(read));
  for (const readings of [atSecondLook, asZeros]) {
    for (const changes of [0, 1, 2]) {
      const fitting = [...otherReadings(entries, readings, changes)].filter(fits);
      if (fitting.length === 1) return fitting[0];
      if (fitting.length > 1) break;
    }
  }
  return entries;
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
