import type { Row } from '../letters/words.ts';
import { otherReadings } from './readings.ts';
import { amountIn, cents, type Entry, totalOf } from './receiptEntries.ts';
import { isPriceOf } from './receiptPrices.ts';

// Some digits are faint or blurred. Quantities and sums tell which of the likely ones was printed.

const MOST_READINGS = 12;
const LEAST_LIKELY_DIGIT = 0.0005;

/** Adds the amounts that may be printed in a row instead of the one that was read. */
export function withOtherAmounts(entry: Entry, text: string, { words }: Row): Entry {
  if (entry.amount === undefined) return entry;
  const price = words.findLast(word => word.doubts?.length && /\d[.,]?\d\d/.test(word.text));
  const place = price ? text.lastIndexOf(price.text) : -1;
  if (!price || place < 0) return entry;
  const others = new Map<number, number>();
  for (const reading of otherReadings(price, /\d/, LEAST_LIKELY_DIGIT)) {
    const behind = text.slice(place + price.text.length);
    const { amount } = amountIn(text.slice(0, place) + reading.text + behind);
    if (amount !== undefined && amount !== entry.amount && !others.has(amount))
      others.set(amount, reading.likelihood);
  }
  const otherAmounts = [...others]
    .slice(0, MOST_READINGS)
    .map(([amount, likelihood]) => ({ amount, likelihood }));
  return otherAmounts.length > 0 ? { ...entry, otherAmounts } : entry;
}

/** Returns whether a price fits the quantity beside it, above or below. */
export const isProved = (entries: Entry[], place: number) =>
  [-1, 0, 1].some(step => isPriceOf(entries[place], entries[place + step]));

/** Corrects doubtful prices that don't fit the quantity beside them. */
export const withProvedAmounts = (entries: Entry[]): Entry[] =>
  entries.map((entry, place) => {
    if (!entry.otherAmounts || isProved(entries, place)) return entry;
    const proved = entry.otherAmounts
      .map(({ amount }) => ({ ...entry, amount, otherAmounts: undefined }))
      .find(other => isProved(entries.with(place, other), place));
    return proved ?? entry;
  });

/** Some amounts read otherwise, of which each one leads to those before it. */
type Correction = {
  /** What the amounts are higher together, in cents. */
  difference: number;
  likelihood: number;
  place?: number;
  amount?: number;
  before?: Correction;
};

/** So much likelier than all others, a way to make the sum is the right one. */
const CLEARLY = 3;
const LEAST_LIKELY = 1e-6;
const MOST_CORRECTIONS = 500;

/** Returns for each difference the two likeliest corrections. */
function likeliest(corrections: Correction[]) {
  const known = Map.groupBy(
    corrections
      .filter(({ likelihood }) => likelihood > LEAST_LIKELY)
      .sort((one, other) => other.likelihood - one.likelihood),
    ({ difference }) => difference,
  );
  return [...known.values()].flatMap(same => same.slice(0, 2)).slice(0, MOST_CORRECTIONS);
}

function corrected(entries: Entry[], { place, amount, before }: Correction): Entry[] {
  const others = before ? corrected(entries, before) : entries;
  return place === undefined ? others : others.with(place, { ...others[place], amount });
}

/**
 * Returns the likeliest way to read the doubtful amounts so that they make one of the sums, unless
 * another one is nearly as likely.
 */
export function withLikeliestAmounts(entries: Entry[], sums: (number | undefined)[]) {
  let corrections: Correction[] = [{ difference: 0, likelihood: 1 }];
  for (const [place, entry] of entries.entries()) {
    if (!entry.otherAmounts || isProved(entries, place)) continue;
    const more = entry.otherAmounts.flatMap(({ amount, likelihood }) =>
      corrections.map(before => ({
        difference: before.difference + cents(amount) - cents(entry.amount),
        likelihood: before.likelihood * likelihood,
        place,
        amount,
        before,
      })),
    );
    corrections = likeliest([...corrections, ...more]);
  }
  const total = cents(totalOf(entries));
  for (const sum of sums) {
    const making = corrections.filter(({ difference }) => total + difference === cents(sum));
    const [best, next] = making.sort((one, other) => other.likelihood - one.likelihood);
    if (sum && best && best.likelihood > CLEARLY * (next?.likelihood ?? 0))
      return corrected(entries, best);
  }
}
