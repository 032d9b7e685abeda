import { roundToCents } from '../../core/roundToCents.ts';
import { textSimilarity } from '../textSimilarity.ts';
import type { ReceiptLine } from './receipt.ts';
import { type Entry, isPriceOf, usualPriceIn, withZeros } from './receiptEntries.ts';
import { hasName, nameIn } from './receiptNames.ts';
import { makes, type Quantity, unitOf } from './receiptQuantities.ts';
import { isFee, isTax } from './receiptTerms.ts';

// Puts the rows of a receipt together: a product may have its name, number, price and discount in
// different rows.

const VOID = /\bv[o0][i1l]d(ed)?\b/i;

type Counted = Pick<ReceiptLine, 'quantity' | 'unit' | 'price' | 'isUnsure'>;

/** The decimal point of a weight may be lost: "83 lb" are 0.83 lb, and "415 kg" are 0.415 kg. */
const WITHOUT_POINT = [100, 1000];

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
    ...(unit ? WITHOUT_POINT : []).map(parts => ({ ...read, quantity: quantity / parts })),
    ...withZeros(unitPrice).map(value => ({ ...read, unitPrice: value })),
  ];
  for (const readings of [[read], corrected]) {
    const fitting = readings.map(withNumber).filter(reading => makes(reading, reading.price));
    if (fitting.length === 1)
      return { quantity: fitting[0].quantity, unit, price: fitting[0].price, isUnsure: undefined };
  }
  return { quantity: quantity || 1, unit, price: printedPrice, isUnsure: true };
}

/**
 * Finds the price for one at the end, where a usual price may precede it, and the number of pieces on
 * either side of the name.
 */
const TABLE_ROWS = [
  /^(?<quantity>(?!0+ )[\d.]+|[lI|])(?:\s*(?:(?<unit>[l1I]b|kg|oz)|stk?|pcs?))?\s+(?<name>.+?)\s+\(?[$£€]?(?<price>\d+\.\d{2})(?:\/\w+)?\)?$/,
  /^(?<name>.+?)\s+(?<quantity>\d+(?:\.\d+)?)(?:\s+[$£€]?\d+\.\d{2})?\s+[$£€]?(?<price>\d+\.\d{2})$/,
];

/** Reads a row of a receipt with columns: "2 Fresh Basil 2.75", followed by the price of 5.50. */
function tableRow({ text, amount, count }: Entry): ReceiptLine | undefined {
  const row = `${count ?? ''} ${text}`.trim();
  for (const form of TABLE_ROWS) {
    const { quantity, unit, name, price } = row.match(form)?.groups ?? {};
    if (!amount || !name) continue;
    const printed = { quantity: Number(quantity) || 1, unit: unitOf(unit, quantity) };
    const numbers = counted({ ...printed, unitPrice: Number(price) }, amount);
    if (unit || !numbers.isUnsure) return { text: nameIn(name), ...numbers };
  }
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

/** Returns the line that was cancelled. Other flavours often have the same price. */
function cancelledLine(lines: ReceiptLine[], text: string, amount: number) {
  const name = nameIn(text.replace(VOID, ''));
  const likeness = (line: ReceiptLine) => textSimilarity(line.text, name);
  return lines
    .filter(line => line.price === -amount && (VOID.test(text) || likeness(line) > 0.7))
    .sort((a, b) => likeness(a) - likeness(b))
    .at(-1);
}

const LONG_WORD = /\p{L}{5,}/gu;

/** "HOOPS 2 FOR 1.35" is about the hoops, wherever it stands. */
function namedLine(lines: ReceiptLine[], text: string) {
  const words: string[] = text.match(LONG_WORD) ?? [];
  return lines.findLast(line => line.text.match(LONG_WORD)?.some(w => words.includes(w)));
}

const FEWEST_COUPONS = 3;

/** Returns whether a discount is one of several at the end, which are about any products. */
function isAmongCoupons(place: number, entries: Entry[]) {
  const isProduct = ({ amount = 0 }: Entry) => amount > 0;
  const above = entries.findLastIndex((entry, other) => other < place && isProduct(entry));
  const below = entries.findIndex((entry, other) => other > place && isProduct(entry));
  const between = entries.slice(above + 1, below < 0 ? undefined : below);
  return between.filter(({ amount = 0 }) => amount < 0).length >= FEWEST_COUPONS;
}

/**
 * A negative amount cancels the line of the same product, or else it is a discount on the line above.
 * One that is higher than what is left of the price is about several products.
 */
function subtract(lines: ReceiptLine[], text: string, amount: number, isCoupon: boolean) {
  const cancelled = cancelledLine(lines, text, amount);
  if (cancelled) {
    lines.splice(lines.indexOf(cancelled), 1);
    return;
  }
  const line = namedLine(lines, text) ?? (isCoupon ? undefined : lines.at(-1));
  const discount = roundToCents((line?.discount ?? 0) - amount);
  if (line && line.price >= discount && !VOID.test(text)) line.discount = discount;
}

/** A product whose name can't be read is called by its code. */
const codeIn = (text: string) => text.match(/\d{8,}/)?.[0] ?? '';

/** A product can have its name, quantity and price in three rows. */
const isPriceAlone = (entry?: Entry) =>
  (entry?.amount ?? 0) > 0 && !entry?.quantity && !hasName(entry?.text ?? '');

const MOST_PIECES = 30;

/** Returns how many pieces cost this much, if the price for one is printed in front: "TEA 1.20 2.40". */
function piecesAt(unitPrice: number, price: number) {
  const pieces = Math.round(price / unitPrice);
  return pieces <= MOST_PIECES && makes({ quantity: pieces, unitPrice }, price) ? pieces : 1;
}

/** Returns a product with its name, and with the number or weight that is printed for it. */
function productIn(
  text: string,
  price: number,
  quantity?: Quantity,
  { count = 1, isDoubtful }: Partial<Entry> = {},
): ReceiptLine {
  if (quantity && makes(quantity, usualPriceIn(text))) {
    return { text: nameIn(text), quantity: quantity.quantity, unit: quantity.unit, price };
  }
  const numbers = quantity
    ? counted(quantity, price)
    : {
        quantity: count > 1 ? count : piecesAt(usualPriceIn(text), price),
        price,
        isUnsure: isDoubtful || undefined,
      };
  return { text: nameIn(text) || text, ...numbers };
}

/**
 * Returns the products, which are printed between the shop's address and the sum. One whose name can't
 * be read has none.
 */
export function linesIn(entries: Entry[]): ReceiptLine[] {
  const lines: ReceiptLine[] = [];
  const standsAbove = quantitiesStandAbove(entries);
  let quantityAbove: Quantity | undefined;
  let nameAbove: string | undefined;
  /** The line that a quantity below belongs to, unless it counts deposits. */
  let last: ReceiptLine | undefined;

  const add = (line: ReceiptLine) => {
    lines.push(line);
    last = line;
  };

  /** Some tills print weights below a product and pieces above it. */
  const isAbove = (quantity: Quantity, next?: Entry) => {
    const fitsNext = isPriceOf(next, { text: '', quantity });
    const fitsLast = last !== undefined && makes(quantity, last.price);
    return fitsNext === fitsLast ? standsAbove : fitsNext;
  };

  for (const [place, entry] of entries.entries()) {
    const { text, amount, quantity } = entry;
    if (quantity && !text) {
      if (amount !== undefined && nameAbove) add(productIn(nameAbove, amount, quantity));
      else if (nameAbove && isPriceAlone(entries[place + 1])) {
        quantityAbove = quantity;
        continue;
      } else if (isAbove(quantity, entries[place + 1])) quantityAbove = quantity;
      else if (last) Object.assign(last, counted(quantity, last.price));
      nameAbove = undefined;
      continue;
    }
    if (amount === undefined) {
      // Creases are read as a letter or two.
      if (hasName(text) && /[a-z]{3}/i.test(text)) nameAbove = text;
      continue;
    }
    const named = hasName(text) ? entry : { text: nameAbove ?? '' };
    if (amount === 0 || isFee(named) || isTax(entry)) last = undefined;
    else if (amount < 0 || VOID.test(text))
      subtract(lines, text, -Math.abs(amount), isAmongCoupons(place, entries));
    else if (hasName(text)) {
      add(tableRow(entry) ?? productIn(text, amount, quantity ?? quantityAbove, entry));
      quantityAbove = undefined;
    } else {
      // "16.99  33.98" below a name
      const count = piecesAt(usualPriceIn(` ${text}`), amount);
      add(productIn(nameAbove ?? codeIn(text), amount, quantityAbove, { count }));
      quantityAbove = undefined;
    }
    nameAbove = undefined;
  }
  return lines;
}
