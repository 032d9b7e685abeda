import { type Entry, isPriceOf, withZeros } from './receiptEntries.ts';

export const cents = (amount = 0) => Math.round(amount * 100);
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
export function withFittingSum(entries: Entry[], sum: number | undefined): Entry[] {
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
