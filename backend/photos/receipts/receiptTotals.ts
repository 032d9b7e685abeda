import { roundToCents } from '../../core/roundToCents.ts';
import { cents, type Entry, totalOf } from './receiptEntries.ts';
import { hasName } from './receiptNames.ts';
import { withZeros } from './receiptPrices.ts';
import { withFittingSum } from './receiptSum.ts';
import { isFee, isPayment, isSubtotal, isTax, isTold, isTotal } from './receiptTerms.ts';

const FEWEST_ADDENDS = 3;

/**
 * Recognises a sum by its amount, because its name may be misread: "Tota] Items". A product can
 * also cost as much as all above it, but then the total is at least twice as high.
 */
function isSumAt(place: number, entries: Entry[]) {
  const sum = cents(entries[place].amount);
  const above = entries
    .slice(0, place)
    .filter(entry => entry.amount !== undefined && !isTold(entry));
  const isProduct = entries
    .slice(place + 1)
    .some(entry => isTotal(entry) && cents(entry.amount) >= 2 * sum);
  // Some tills subtract the discounts below the first sum.
  const prices = above.filter(({ amount = 0 }) => amount > 0);
  const isSum =
    sum === cents(totalOf(above)) ||
    (sum === cents(totalOf(prices)) && !entries.slice(place + 1).some(isTotal));
  return above.length >= FEWEST_ADDENDS && isSum && !isProduct;
}

const isProduct = (entry: Entry) =>
  (entry.amount ?? 0) > 0 &&
  hasName(entry.text) &&
  !isSubtotal(entry) &&
  !isTotal(entry) &&
  !isTax(entry) &&
  !isFee(entry) &&
  !isTold(entry);

/**
 * Returns whether products follow a sum. Some tills print a subtotal whenever the cashier asks for
 * one, or begin with what was saved in total. The sum of all products is higher.
 */
function isOnTheWay(place: number, entries: Entry[]) {
  const payment = entries.findIndex((entry, other) => other > place && isPayment(entry));
  const rest = entries.slice(place + 1, payment < 0 ? undefined : payment);
  const isHigher = (entry: Entry) => cents(entry.amount) > cents(entries[place].amount);
  const next = rest.findLastIndex(entry => isSubtotal(entry) && isHigher(entry));
  const total = rest.findLastIndex(entry => isTotal(entry) && isHigher(entry));
  const productsBefore = (end: number) => rest.slice(0, Math.max(end, 0)).filter(isProduct).length;
  return productsBefore(next) > 0 || productsBefore(total) > 1;
}

/** Returns the place of the first sum, or of the taxes above it. It may be cut off or misread. */
export function startOfSums(entries: Entry[]) {
  const sum = entries.findIndex(
    (entry, place) =>
      (isSubtotal(entry) || isTotal(entry) || isSumAt(place, entries)) &&
      !isOnTheWay(place, entries),
  );
  if (sum < 0) {
    // "LESS CASH-OFF -3.40" is a discount.
    const payment = entries.findIndex(entry => isPayment(entry) && cents(entry.amount) >= 0);
    return payment < 0 ? entries.length : payment;
  }
  const product = entries
    .slice(0, sum)
    .findLastIndex(entry => entry.amount !== undefined && !isTax(entry));
  const tax = entries.slice(product + 1, sum).findIndex(isTax);
  return tax < 0 ? sum : product + 1 + tax;
}

/** Returns what all products cost together, without tax, as each of the printed sums tells it. */
export function sumsOfProducts(sums: Entry[]) {
  const [first] = sums;
  const above = sums.slice(0, Math.max(placeOfTotal(sums), 0));
  const taxed = sums[above.length]?.amount;
  const untaxed = taxed && (cents(taxed) - cents(totalOf(above.filter(isTax)))) / 100;
  // Prices in Europe include the taxes, which are told nevertheless.
  return first && !isTax(first) ? [first.amount, untaxed, taxed] : [untaxed, taxed];
}

/**
 * Returns whether an amount is the one of a sum above it and all between: "9.00", "TAX
 * 0.50", "Latal 9.50".
 */
const addsUp = ({ amount }: Entry, place: number, sums: Entry[]) =>
  amount !== undefined &&
  sums
    .slice(0, Math.max(place - 1, 0))
    .some((_, above) => cents(totalOf(sums.slice(above, place))) === cents(amount));

/**
 * Returns the total, which is the last one above the payment: "Order Total", "Grand Total". If its
 * name was misread, it is recognised by its amount, and if it is missing, the payment tells it.
 */
function placeOfTotal(sums: Entry[]) {
  // "STORE CREDIT -2.00" above the total is a discount.
  const payment = sums.findIndex(
    (entry, place) =>
      isPayment(entry) && (cents(entry.amount) >= 0 || !sums.slice(place + 1).some(isTotal)),
  );
  const above = sums.slice(0, payment < 0 ? undefined : payment);
  const places = [
    above.findLastIndex(isTotal),
    sums.findIndex(isTotal),
    above.findLastIndex(addsUp),
    sums.findIndex(addsUp),
  ];
  return places.find(place => place >= 0) ?? -1;
}

/**
 * Returns the tax: what the total is higher than the products, if these are certain. Otherwise it
 * is what is printed, with corrected zeros. Several taxes may be followed by their sum.
 */
function taxIn(products: Entry[], sums: Entry[], total: number) {
  const above = sums.slice(0, total).filter(entry => !isTold(entry));
  const taxes = above.filter(isTax);
  if (taxes.length === 0) return undefined;
  const [first] = sums;
  const sum = sums[total].amount;
  if (cents(sum) === cents(totalOf(products))) return totalOf(taxes) === 0 ? 0 : undefined;
  const addends = above.filter(entry => entry === first || !isTotal(entry));
  const untaxed = [...(isTax(first) ? products : []), ...addends.filter(entry => !isTax(entry))];
  const difference = (cents(sum) - cents(totalOf(untaxed))) / 100;
  const isCertain = cents(totalOf(products)) === cents(sumsOfProducts(sums)[0]) && difference > 0;
  const readings = [0, taxes.at(-1)?.amount, ...withZeros(totalOf(taxes))];
  if (isCertain || readings.includes(difference)) return difference;
  return totalOf(withFittingSum(addends, [sum]).filter(isTax));
}

/** A total without its first digit: 60.23 instead of 160.23. */
const withFirstDigit = (amount: number) => {
  const next = 10 ** (Math.floor(Math.log10(amount)) + 1);
  return amount < 10
    ? []
    : [1, 2, 3, 4, 5, 6, 7, 8, 9].map(digit => roundToCents(amount + digit * next));
};

/**
 * Corrects misread zeros, and a first digit that wasn't read, if the products, the subtotal or the
 * payment show the same amount.
 */
function totalAt(place: number, products: Entry[], sums: Entry[]) {
  const { amount = 0 } = sums[place];
  const others = [
    totalOf([...products, ...sums.slice(0, place).filter(isTax)]),
    totalOf(products),
    ...sums.toSpliced(place, 1).map(sum => sum.amount),
  ];
  const readings = [amount, ...withZeros(amount), ...withFirstDigit(amount)];
  return readings.find(reading => others.includes(reading)) ?? amount;
}

/** "TAX 1 0.28", "TOTAL TAX 0.28" */
const isSumOfTaxes = (entry: Entry, above: Entry[]) =>
  isTax(entry) && above.some(isTax) && cents(entry.amount) === cents(totalOf(above.filter(isTax)));

/**
 * Returns whether the total was read as it is printed. One whose name was misread has no taxes
 * below it.
 */
function isTotalRead(place: number, sums: Entry[], total: number) {
  if (place >= 0 && isTotal(sums[place])) return sums[place].amount === total;
  const below = sums.slice(Math.max(place, 0) + 1).find(({ amount = 0 }) => amount > 0);
  const isMissing = below !== undefined && isTax(below);
  return !isMissing && (place < 0 || sums[place].amount === total);
}

/**
 * Returns whether the amounts agree. At least two of these must be true: the products make a
 * printed sum, the total follows from them, and it is printed a second time.
 */
export function areInAgreement(products: Entry[], sums: Entry[], total?: number) {
  const place = placeOfTotal(sums);
  if (total === undefined || !isTotalRead(place, sums, total)) return false;
  const sum = cents(totalOf(products));
  /** "Groceries cost 16.85" is no tax or fee. */
  const isSumOfProducts = (entry: Entry) => entry === sums[0] && cents(entry.amount) === sum;
  const between = sums
    .slice(0, Math.max(place, 0))
    .filter(entry => !isSumOfProducts(entry))
    .filter(entry => !isSubtotal(entry) && !isTotal(entry) && !isTold(entry))
    .filter((tax, other, all) => !isSumOfTaxes(tax, all.slice(0, other)));
  const discounts = between.filter(({ amount = 0 }) => amount < 0);
  if (cents(total) < sum + cents(totalOf(discounts))) return false;
  const isSumPrinted = sumsOfProducts(sums).some(printed => cents(printed) === sum);
  const isTotalRepeated = sums.some(({ amount }, other) => other !== place && amount === total);
  const follows = [sum, sum + cents(totalOf(between))].includes(cents(total));
  return [isSumPrinted, isTotalRepeated, follows].filter(Boolean).length > 1;
}

/** Returns the total and the tax, which are printed below the products. */
export function totalsIn(products: Entry[], printed: Entry[]) {
  const place = placeOfTotal(printed);
  const [first] = printed;
  if (place < 0) {
    const isSum = first && (!isPayment(first) || cents(first.amount) === cents(totalOf(products)));
    return { total: isSum ? first.amount : undefined };
  }
  const total = totalAt(place, products, printed);
  const sums = printed.with(place, { ...printed[place], amount: total });
  return { total, tax: taxIn(products, sums, place) };
}
