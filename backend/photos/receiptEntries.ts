import type { ReceiptLine } from './receipt.ts';
import { type Row, textOf } from './words.ts';

// Reads the numbers in the rows of a receipt, and corrects those that were misread.

/** A row of a receipt. */
export type Entry = {
  text: string;
  amount?: number;
  /** The amount that was read when the price was looked at again. */
  amountAgain?: number;
  quantity?: Quantity;
};

export type Quantity = { quantity: number; unit?: ReceiptLine['unit']; unitPrice: number };

const QUANTITY =
  /^(\d+(?:\.\d+)?)\s?([l1IW]b|kg|oz)?\s?[@©®&]\s?[$£€©]?\s?(\d*[.,]\d{2})(?:\s?\/\s?\w+)?$/i;
/**
 * The sign "@" is sometimes read as a digit: "4 @ 0.89" as "400.89", and "1.3 lb @ 1.29" as "1.3 1b
 * 0 1.29".
 */
const QUANTITY_WITHOUT_SIGN =
  /^(\d{1,2}|\d+\.\d+ (?=[l1IW]b|kg))([l1IW]b|kg)?\s?[01489Q]\s?(\d{1,3}[.,:]\d{2})(?:\s?\/\s?\w+)?$/;

export const unitOf = (unit?: string) =>
  unit?.toLowerCase().replace(/^[1w]b/, 'lb') as ReceiptLine['unit'];

function quantityIn(text: string): Quantity | undefined {
  const [, quantity, unit, unitPrice] =
    text.match(QUANTITY) ?? text.match(QUANTITY_WITHOUT_SIGN) ?? [];
  if (!quantity) return;
  const price = Number(unitPrice.replace(/[,:]/, '.'));
  return { quantity: Number(quantity), unit: unitOf(unit), unitPrice: price };
}

/** A price may be followed by a letter for its tax, which is sometimes read as a digit. */
const AMOUNT =
  /(-?)\s?[$£€]?\s?([\dOQ]{1,4})\s?[.,:]\s?(\d{2})\s?(-?)['’.:]?(?:\s?[A-Z][A-Za-z]?|\d)?$/;

function amountIn(text: string) {
  const [printed, minus, whole, cents, minusBehind] = text.match(AMOUNT) ?? [];
  if (!printed) return {};
  const value = Number(`${whole.replace(/\D/g, '0')}.${cents}`);
  return { printed, amount: minus || minusBehind ? -value : value };
}

export function entryOf(row: Row): Entry {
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

export const makes = ({ quantity, unitPrice }: Quantity, price: number) =>
  Math.abs(quantity * unitPrice - price) < 0.015;

export const isPriceOf = (price?: Entry, counted?: Entry) =>
  price?.amount !== undefined && !!counted?.quantity && makes(counted.quantity, price.amount);

/**
 * Returns the numbers that may be printed instead of this one, because a crossed zero is sometimes
 * read as an 8 or a 6.
 */
export const withZeros = (amount: number) => {
  const digits = amount.toFixed(2);
  return [...digits.matchAll(/[689]/g)].map(({ index }) =>
    Number(`${digits.slice(0, index)}0${digits.slice(index + 1)}`),
  );
};
