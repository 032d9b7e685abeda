import { isProved, withLikeliestAmounts } from './doubtfulAmounts.ts';
import { cents, type Entry, totalOf } from './receiptEntries.ts';
import { hasName } from './receiptNames.ts';
import { withZeros } from './receiptPrices.ts';

// The printed sum tells which amounts of a receipt were misread.

/**
 * Returns the entries with one or two discounts whose sign was lost, in each way that makes one of
 * the sums.
 */
function withLostSigns(entries: Entry[], sums: (number | undefined)[]): Entry[][] {
  const total = cents(totalOf(entries));
  const tooHighBy = new Set(sums.flatMap(sum => (sum ? total - cents(sum) : [])));
  const places = [...entries.keys()].filter(
    place => (entries[place].amount ?? 0) > 0 && !isProved(entries, place),
  );
  const lowered = (...discounts: number[]) =>
    tooHighBy.has(2 * cents(totalOf(discounts.map(place => entries[place]))));
  const single = places.filter(place => lowered(place)).map(place => [place]);
  const pairs = places.flatMap((place, index) =>
    places.slice(index + 1).flatMap(other => (lowered(place, other) ? [[place, other]] : [])),
  );
  return (single.length > 0 ? single : pairs).map(discounts =>
    entries.map((entry, place) =>
      discounts.includes(place) ? { ...entry, amount: -(entry.amount ?? 0) } : entry,
    ),
  );
}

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
 * Orders from websites print what several pieces cost below their name: "Spinach", "Qty 2  $5.94".
 * Whether that is the price of one or of all of them follows from the sum.
 */
export function withPricesOfQuantities(entries: Entry[], sums: (number | undefined)[]): Entry[] {
  const isNameAlone = (entry?: Entry) => entry?.amount === undefined && hasName(entry?.text ?? '');
  const isPriceOfName = ({ text, amount, quantity }: Entry, place: number) =>
    quantity && !text && amount === undefined && isNameAlone(entries[place - 1]);
  const readings = [false, true].map(isForEach =>
    entries.map((entry, place) => {
      if (!entry.quantity || !isPriceOfName(entry, place)) return entry;
      const { quantity, unitPrice } = entry.quantity;
      const amount = isForEach ? quantity * unitPrice : unitPrice;
      return { ...entry, amount, quantity: { ...entry.quantity, unitPrice: amount / quantity } };
    }),
  );
  const areAllBelow = !entries.some(({ amount = 0 }) => amount > 0);
  return readings.find(read => makesOneOf(sums, read)) ?? (areAllBelow ? readings[0] : entries);
}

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
  const discounted = withLostSigns(entries, sums);
  // Of equal amounts, the last one is the discount.
  if (new Set(discounted.map(amountsIn)).size === 1) return discounted[discounted.length - 1];
  const others = [withLowDiscounts(entries), ...withoutRemarks(entries)].filter(fits);
  if (others.length === 1) return others[0];
  const isSuspect = ({ otherAmounts = [] }: Entry, place: number) =>
    otherAmounts.some(({ amount }) => fits(entries.with(place, { ...entries[place], amount })));
  const isTooHigh = ({ amount }: Entry) =>
    sums.some(sum => sum && sum > 0 && cents(amount) > cents(sum));
  return withLowDiscounts(entries).map((entry, place) => ({
    ...entry,
    isDoubtful: isSuspect(entry, place) || isTooHigh(entry),
  }));
}
