import { isProved, withLikeliestAmounts } from './doubtfulAmounts.ts';
import { cents, type Entry, totalOf } from './receiptEntries.ts';
import { withZeros } from './receiptPrices.ts';

// The printed sum tells which amounts of a receipt were misread.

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

const asZeros: Readings = ({ amount }) => withZeros(amount ?? 0);
/** The sign of a discount may be lost. */
const asDiscount: Readings = ({ amount = 0 }) => (amount > 0 ? [-amount] : []);

/** "$8.49" is sometimes read as 58.49 or 68.49. */
const withoutSign = (amount = 0) => {
  const tens = 10 ** (Math.floor(Math.log10(Math.abs(amount))) || 0);
  return tens >= 10 && Math.abs(amount) >= 5 * tens ? cents(amount % tens) / 100 : amount;
};

const withoutSigns = (entries: Entry[]) =>
  entries.map(entry => ({ ...entry, amount: entry.amount && withoutSign(entry.amount) }));

/** Corrects discounts that are higher than the price above them: 8.65 for 0.65. */
const withLowDiscounts = (entries: Entry[]) =>
  entries.map((entry, place) => {
    const discount = -(entry.amount ?? 0);
    const price = entries.slice(0, place).findLast(({ amount = 0 }) => amount > 0)?.amount ?? 0;
    const corrected = discount > price && withZeros(discount).find(reading => reading < 1);
    return corrected ? { ...entry, amount: -corrected } : entry;
  });

/**
 * Tells what was bought if rows that repeat the same text are remarks on the products above them,
 * such as "RETURN VALUE 3.29". A single row may as well be a product, and a discount wasn't read.
 */
const withoutRemarks = (entries: Entry[]) =>
  [...Map.groupBy(entries, ({ text }) => text)]
    .filter(([text, rows]) => text && rows.length > 1)
    .map(([remark]) => entries.filter(({ text }) => text !== remark));

const amountsIn = (entries: Entry[]) =>
  entries
    .map(({ amount }) => cents(amount))
    .sort()
    .join();

const makesOneOf = (sums: (number | undefined)[], entries: Entry[]) =>
  sums.some(sum => sum && cents(sum) === cents(totalOf(entries)));

/**
 * Corrects misread amounts if they don't make one of the printed sums and there is only one
 * correction that does.
 */
export function withFittingSum(entries: Entry[], sums: (number | undefined)[]): Entry[] {
  const fits = (read: Entry[]) => makesOneOf(sums, read);
  if (fits(entries)) return entries;
  const likeliest = withLikeliestAmounts(entries, sums);
  if (likeliest) return likeliest;
  const unsigned = withoutSigns(entries);
  if (amountsIn(unsigned) !== amountsIn(entries)) {
    const unsignedSums = [...sums, ...sums.map(withoutSign)];
    const corrected = withFittingSum(unsigned, unsignedSums);
    if (makesOneOf(unsignedSums, corrected)) return corrected;
  }
  /** Each of these corrects another amount, and only one of them can be true. */
  const suspects: Entry[][] = [];
  for (const readings of [asZeros, asDiscount]) {
    for (const changes of [1, 2]) {
      const fitting = [...otherReadings(entries, readings, changes).filter(fits)];
      // Of equal amounts, the last one is the discount.
      if (fitting.length > 0 && new Set(fitting.map(amountsIn)).size === 1) {
        return fitting[fitting.length - 1];
      }
      if (fitting.length > 1) {
        if (changes === 1) suspects.push(...fitting);
        break;
      }
    }
  }
  const rest = withoutRemarks(entries).filter(fits);
  if (rest.length === 1) return rest[0];
  const isSuspect = (place: number) =>
    suspects.some(reading => reading[place].amount !== entries[place].amount);
  return withLowDiscounts(entries).map((entry, place) => ({
    ...entry,
    isDoubtful:
      isSuspect(place) || sums.some(sum => sum && sum > 0 && cents(entry.amount) > cents(sum)),
  }));
}
