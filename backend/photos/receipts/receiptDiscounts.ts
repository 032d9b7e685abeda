import { roundToCents } from '../../core/roundToCents.ts';
import { textSimilarity } from '../letters/textSimilarity.ts';
import type { Entry } from './receiptEntries.ts';
import { nameIn } from './receiptNames.ts';
import type { ReceiptLine } from './receiptProducts.ts';

/** "VOID", "ITEM VOIDED", "V01D" */
const VOID = /\bv[o0][i1l]d(ed)?\b/i;
export const isVoid = (text: string) => VOID.test(text);

/** "RETURN AVOCADO -1.49" is about another day's purchase. */
const RETURNED = /\b(return|refund)(ed|s)?\b/i;

/** Nobody buys a coupon. One without a minus only tells what was saved, unless the sum needs it. */
export const isCoupon = (text: string) => /\b(e?cpn|coupon)s?\b/i.test(text);

/** Returns the line that was cancelled. Other flavours often have the same price. */
function cancelledLine(lines: ReceiptLine[], text: string, amount: number) {
  const name = nameIn(text.replace(VOID, ''));
  const likeness = (line: ReceiptLine) => textSimilarity(line.text, name);
  return lines
    .filter(line => line.price === -amount && (isVoid(text) || likeness(line) > 0.7))
    .sort((a, b) => likeness(a) - likeness(b))
    .at(-1);
}

const LONG_WORD = /\p{L}{5,}/gu;

const SHORTEST_NAME = 4;

/** "HOOPS 2 FOR 1.35" is about the hoops, wherever it stands, and "TIDE PODS -3.00" about these. */
function namedLine(lines: ReceiptLine[], text: string) {
  const words: string[] = text.match(LONG_WORD) ?? [];
  const name = nameIn(text);
  return (
    lines.findLast(line => name.length >= SHORTEST_NAME && line.text.startsWith(name)) ??
    lines.findLast(line => line.text.match(LONG_WORD)?.some(w => words.includes(w)))
  );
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

/** "OWNER DISCOUNT 5%" is about all products above it, if that is what 5 % of them are. */
function isAboutAll(lines: ReceiptLine[], text: string, amount: number) {
  const percent = Number(text.match(/(\d{1,2}) ?%/)?.[1]);
  const isPartOf = (price: number) => Math.abs((price * percent) / 100 + amount) < 0.01;
  const left = lines.reduce((sum, { price, discount = 0 }) => sum + price - discount, 0);
  return isPartOf(left) && !isPartOf(lines.at(-1)?.price ?? 0);
}

/**
 * A negative amount cancels the line of the same product, or else it is a discount on the line
 * above. One that is higher than what is left of the price is about several products.
 */
export function subtract(lines: ReceiptLine[], entries: Entry[], place: number) {
  const { text } = entries[place];
  const above = entries[place - 1];
  if (RETURNED.test(text) || (above?.amount === undefined && RETURNED.test(above?.text))) return;
  const amount = -Math.abs(entries[place].amount ?? 0);
  const cancelled = cancelledLine(lines, text, amount);
  if (cancelled) {
    lines.splice(lines.indexOf(cancelled), 1);
    return;
  }
  if (isAboutAll(lines, text, amount)) return;
  const line =
    namedLine(lines, text) ?? (isAmongCoupons(place, entries) ? undefined : lines.at(-1));
  const discount = roundToCents((line?.discount ?? 0) - amount);
  if (line && line.price >= discount && !isVoid(text)) line.discount = discount;
}
