import { isCoupon, isVoid, subtract } from './receiptDiscounts.ts';
import type { Entry } from './receiptEntries.ts';
import { hasName } from './receiptNames.ts';
import { isPriceOf, usualPriceIn } from './receiptPrices.ts';
import { counted, piecesAt, productIn, type ReceiptLine, tableRow } from './receiptProducts.ts';
import { makes, type Quantity } from './receiptQuantities.ts';
import { isFee, isHeading, isTax } from './receiptTerms.ts';

// Puts the rows of a receipt together: a product may have its name, number, price and discount in
// different rows.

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

/** A product whose name can't be read is called by its code. */
const codeIn = (text: string) => text.match(/\d{8,}/)?.[0] ?? '';

/** "ORG CARROTS" is followed by "2 LB BAG  2.49". */
const SIZE = /^\d[\d.]* ?(oz|lb|ct|pk|gal|qt|ml|kg|gr?|l)( (bag|pkg|box|jar|btl|can))?$/i;

/** A product can have its name, quantity and price in three rows. */
export const isPriceAlone = (entry?: Entry) =>
  (entry?.amount ?? 0) > 0 && !entry?.quantity && !hasName(entry?.text ?? '');

/**
 * Returns the products, which are printed between the shop's address and the sum. One whose name
 * can't be read has none.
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

  const readQuantity = (quantity: Quantity, amount?: number, next?: Entry) => {
    const isBetween = nameAbove && amount === undefined && isPriceAlone(next);
    const isCounted = [last?.price, next?.amount].some(price => price === amount);
    if (nameAbove && amount !== undefined) add(productIn(nameAbove, amount, quantity));
    else if (amount !== undefined && !isCounted) add(productIn('', amount, quantity));
    else if (isBetween || isAbove(quantity, next)) quantityAbove = quantity;
    else if (last) Object.assign(last, counted(quantity, last.price));
    if (!isBetween) nameAbove = undefined;
  };

  const readProduct = (entry: Entry, amount: number) => {
    const { quantity } = entry;
    const text = nameAbove && SIZE.test(entry.text) ? `${nameAbove} ${entry.text}` : entry.text;
    if (hasName(text)) {
      add(tableRow(entry) ?? productIn(text, amount, quantity ?? quantityAbove, entry));
    } else {
      // "16.99  33.98" below a name
      const count = piecesAt(usualPriceIn(` ${text}`), amount);
      add(productIn(nameAbove ?? codeIn(text), amount, quantityAbove, { count }));
    }
    quantityAbove = undefined;
  };

  const readAmount = (entry: Entry, amount: number, place: number) => {
    const named = hasName(entry.text) ? entry : { text: nameAbove ?? '' };
    if (amount === 0 || isFee(named) || isTax(entry)) last = undefined;
    else if (amount < 0 || isVoid(entry.text)) subtract(lines, entries, place);
    else if (!isCoupon(entry.text)) readProduct(entry, amount);
    nameAbove = undefined;
  };

  for (const [place, entry] of entries.entries()) {
    const { text, amount, quantity } = entry;
    if (quantity && !text) readQuantity(quantity, amount, entries[place + 1]);
    else if (amount !== undefined) readAmount(entry, amount, place);
    // Creases are read as a letter or two.
    else if (hasName(text) && /\p{L}{3}|\d\p{L}{2}/u.test(text))
      nameAbove = isHeading(entry) ? undefined : text;
  }
  return lines;
}
