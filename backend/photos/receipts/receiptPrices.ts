import { withZerosFor } from './readings.ts';
import { cents, type Entry } from './receiptEntries.ts';
import { makes, type Quantity } from './receiptQuantities.ts';

// Compares the prices on a receipt with each other and with the quantities, and corrects
// those that were misread.

const USUAL_PRICE = /\s[$£€]?(\d+\.\d\d)$/;

/** Returns the first of the prices in "APPLES  3.82  2.86", if less was paid than usual. */
export const usualPriceIn = (text: string) => Number(text.match(USUAL_PRICE)?.[1]);

export function isPriceOf(price?: Entry, counted?: Entry) {
  const quantity = counted?.quantity;
  if (!quantity || price?.amount === undefined) return false;
  return makes(quantity, price.amount) || makes(quantity, usualPriceIn(price.text));
}

/**
 * Some tills print the usual price, what is left to pay, and the discount below: "PEARS  3.82
 * 2.86", "SAVINGS -0.96".
 */
export const withUsualPrices = (entries: Entry[]): Entry[] =>
  entries.map((entry, place) => {
    const usual = usualPriceIn(entry.text);
    const discount = entries[place + 1]?.amount ?? 0;
    const isDiscounted =
      discount < 0 && makes({ quantity: 1, unitPrice: usual }, (entry.amount ?? 0) - discount);
    return isDiscounted
      ? { ...entry, amount: usual, text: entry.text.replace(USUAL_PRICE, '') }
      : entry;
  });

/**
 * A quantity may repeat the price above it, or tell what several cost there: "LIMES 1.00", "6 @
 * 6/1.00  1.00", and "ROLL 0.49", "6 x 0.49  2.94".
 */
export const withPricesOnce = (entries: Entry[]): Entry[] => {
  const isRepeated = (name?: Entry, counted?: Entry) =>
    /\p{L}{2}/u.test(name?.text ?? '') &&
    name?.amount !== undefined &&
    counted?.quantity !== undefined &&
    !counted.text &&
    counted.quantity.quantity > 1 &&
    makes(counted.quantity, counted.amount ?? 0) &&
    [counted.amount, counted.quantity.unitPrice].includes(name.amount);
  return entries.map((entry, place) => {
    if (isRepeated(entries[place - 1], entry)) return { ...entry, amount: undefined };
    return isRepeated(entry, entries[place + 1])
      ? { ...entry, amount: entries[place + 1].amount }
      : entry;
  });
};

/** "3", "3 Q", "QTY 3 8" */
const PIECES = /^(?:qty )?(\d{1,2})(?: \S{1,2})?$/i;

const MOST_PIECES = 12;

/** Returns the number in front of "@ 1.19", which wasn't read as one, by the price beside it. */
function lostCount({ text, amount = 0 }: Entry, beside: (Entry | undefined)[]) {
  if (!/^(?:\S ?)?[@©®]$/.test(text)) return 0;
  const counts = beside.map(product => (product?.amount ?? 0) / amount);
  return counts.find(count => Number.isInteger(cents(count) / 100) && count <= MOST_PIECES) ?? 0;
}

/** "3 @ 4.29" beside "EGGS 12.87" loses its sign or its number, or they are read as something else. */
export const withCounts = (entries: Entry[]): Entry[] =>
  entries.map((entry, place) => {
    const pieces =
      Number(entry.text.match(PIECES)?.[1] ?? 0) ||
      lostCount(entry, [entries[place + 1], entries[place - 1]]);
    const counted = { text: '', quantity: { quantity: pieces, unitPrice: entry.amount ?? 0 } };
    const isCounted = [entries[place - 1], entries[place + 1]].some(
      product => /\p{L}{2}/u.test(product?.text ?? '') && isPriceOf(product, counted),
    );
    return pieces > 1 && isCounted ? counted : entry;
  });

/** What stands between the numbers of a quantity, and what it is misread as: "2.33 10 6 1.49 /lb" */
const AROUND_NUMBERS = /(?<!\p{L})(\p{L}{1,2}|lbs|each|net|qty|oty)(?!\p{L})|[^\p{L}]/giu;
const SIGN_READ_AS_DIGIT = /^\d(?=\d+\.)/;

/** Returns the quantity in a row whose signs can't be read, if its numbers make the price. */
function quantityFitting(text: string, price = 0): Quantity | undefined {
  const numbers = text.match(/\d*\.\d+|\d+/g) ?? [];
  const [first = '', last = ''] = [numbers[0], numbers.at(-1)];
  if (numbers.length < 2 || !/\.\d\d$/.test(last) || text.replace(AROUND_NUMBERS, '')) return;
  const unit = /\.\d/.test(first) ? (/kg|\.\d{3}\b/i.test(text) ? 'kg' : 'lb') : undefined;
  return [last, last.replace(SIGN_READ_AS_DIGIT, '')]
    .map(each => ({ quantity: Number(first), unit, unitPrice: Number(each) }) as const)
    .find(read => read.quantity > 0 && read.quantity !== 1 && makes(read, price));
}

/** Finds the quantities whose signs can't be read by the prices beside them. */
export const withFittingQuantities = (entries: Entry[]): Entry[] =>
  entries.map((entry, place) => {
    // "1.03 lb @ 2.49 /lb = 2.56" explains a discount.
    if (entry.quantity || !entry.text || entry.text.includes('=')) return entry;
    const near = entry.amount === undefined ? [entries[place - 1], entries[place + 1]] : [entry];
    const [quantity] = near.flatMap(
      ({ amount } = { text: '' }) => quantityFitting(entry.text, amount) ?? [],
    );
    return quantity ? { ...entry, text: '', quantity } : entry;
  });

const isOneDigitApart = (first: string, second: string) =>
  first.length === second.length &&
  [...first].filter((digit, place) => digit !== second[place]).length === 1;

/**
 * Weights below the names tell a price that can't be read, or in which one digit was misread:
 * "LEEKS 1.31", "0.52 lb @ 3.49/lb".
 */
export const withWeighedPrices = (entries: Entry[]): Entry[] =>
  entries.map((entry, place) => {
    const below = entries[place + 1];
    const isWeighed = below?.quantity?.unit && !below.text && below.amount === undefined;
    if (!entry.text || entry.quantity || !isWeighed || isPriceOf(entries[place + 2], below))
      return entry;
    const { quantity, unitPrice } = below.quantity as Quantity;
    const price = (quantity * unitPrice).toFixed(2);
    const { amount } = entry;
    const isMisread =
      amount !== undefined && !isPriceOf(entry, below) && isOneDigitApart(amount.toFixed(2), price);
    return amount === undefined || isMisread ? { ...entry, amount: Number(price) } : entry;
  });

/** Returns the numbers that may be printed instead of this one if zeros were read as other digits. */
export const withZeros = (amount: number, decimals = 2) => {
  const digits = amount.toFixed(decimals);
  return [...new Set(withZerosFor(/[689]/g, digits))].filter(other => other !== digits).map(Number);
};
