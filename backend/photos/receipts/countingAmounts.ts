import { textSimilarity } from '../textSimilarity.ts';
import { cents, type Entry, totalOf } from './receiptEntries.ts';
import { isDepartmentSum, isSaving, isTold } from './receiptTerms.ts';

// Some amounts on a receipt only explain others, and don't count.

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
