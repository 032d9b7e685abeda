import { textSimilarity } from '../textSimilarity.ts';
import { cents, type Entry } from './receiptEntries.ts';
import { isPriceOf, withZeros } from './receiptPrices.ts';
import { isDepartmentSum, isSaving, isTold } from './receiptTerms.ts';

// The printed sum tells which amounts of a receipt count, and which ones were misread.

export const totalOf = (entries: Entry[]) =>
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

/** Returns whether the price fits the printed quantity and is therefore certain. */
const isProved = (entries: Entry[], index: number) =>
  [-1, 0, 1].some(step => isPriceOf(entries[index], entries[index + step]));

/** Corrects discounts that are higher than the price above them: 8.65 for 0.65. */
const withLowDiscounts = (entries: Entry[]) =>
  entries.map((entry, place) => {
    const discount = -(entry.amount ?? 0);
    const price = entries.slice(0, place).findLast(({ amount = 0 }) => amount > 0)?.amount ?? 0;
    const corrected = discount > price && withZeros(discount).find(reading => reading < 1);
    return corrected ? { ...entry, amount: -corrected } : entry;
  });

/**
 * Tells what was bought if rows that repeat the same text are remarks on the products above them, such
 * as "RETURN VALUE 3.29". A single row may as well be a product, and a discount wasn't read.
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

/** "RegPrice 1.38" and "Savings .38-" only explain the price of 1.00 above them. */
const isExplained = (entry: Entry, before: Entry[]) => {
  const usual = before.at(-1);
  const price = cents(usual?.amount) + cents(entry.amount);
  return (
    cents(entry.amount) < 0 &&
    usual !== undefined &&
    isTold(usual) &&
    before.slice(-4, -1).some(({ amount }) => amount !== undefined && cents(amount) === price)
  );
};

/** Below a discount, some tills print what is left to pay for the product. */
const isRest = ({ text, amount }: Entry, [price, discount]: Entry[]) =>
  !text &&
  amount !== undefined &&
  cents(discount?.amount) < 0 &&
  cents(amount) === cents(price.amount) + cents(discount.amount);

const withoutTold = (entries: Entry[]) =>
  entries.filter(
    (entry, place) =>
      !isTold(entry) &&
      !isDepartmentSum(entry) &&
      !isExplained(entry, entries.slice(0, place)) &&
      !(place > 1 && isRest(entry, entries.slice(place - 2, place))),
  );

/**
 * Returns whether the amount only repeats what a product costs: its price, or what is left of it after
 * the discount beside.
 */
function isRepeated({ text, amount }: Entry, place: number, entries: Entry[]) {
  const above = entries.slice(0, place).findLastIndex(entry => (entry.amount ?? 0) > 0);
  // Somebody may have bought two of them.
  if (above < 0 || textSimilarity(text, entries[above].text) > 0.6) return false;
  const price = cents(entries[above].amount);
  const discounts = [...entries.slice(above + 1, place), entries[place + 1]].filter(
    entry => cents(entry?.amount) < 0,
  );
  return [price, ...discounts.map(discount => price + cents(discount.amount))].includes(
    cents(amount),
  );
}

/** Leaves out "PRICE YOU PAY 2.99" or "RETURN VALUE 2.99" below products, if the sum does. */
function withoutRepeated(entries: Entry[], sum: number) {
  const names = Map.groupBy(entries.keys(), place => entries[place].text);
  const repeating = [...names].filter(
    ([name, places]) => name && places.every(place => isRepeated(entries[place], place, entries)),
  );
  const readings = repeating.map(([name]) => entries.filter(({ text }) => text !== name));
  return readings.find(rest => cents(totalOf(rest)) === cents(sum)) ?? entries;
}

/**
 * Leaves out the amounts that don't count. Savings are subtracted if they have a sign, and otherwise
 * told, unless the sum shows that it is the other way round.
 */
export function onlyCounting(entries: Entry[], sum = 0): Entry[] {
  const printed = withoutTold(entries);
  const inverted = withoutTold(
    entries.map(entry => (isSaving(entry) ? { ...entry, amount: -(entry.amount ?? 0) } : entry)),
  );
  const distance = (read: Entry[]) => Math.abs(cents(totalOf(read)) - cents(sum));
  if (sum > 0 && distance(printed) > 0) {
    const rest = withoutRepeated(printed, sum);
    if (rest !== printed) return rest;
  }
  return distance(inverted) < distance(printed) ? inverted : printed;
}
