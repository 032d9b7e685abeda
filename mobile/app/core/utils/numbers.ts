import type { Maybe } from './maybe';

/** Does without `Intl`, whose first use keeps a slow phone busy for 150 ms. */
const withCommas = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** Formats a whole number with thousands separators: "1,234". */
export const numberWithCommas = (count: Maybe<number>) => withCommas(`${Math.round(count || 0)}`);

/**
 * Returns an empty text for amounts that round to zero, so that callers can show "-" or "$0.00".
 */
export function getDollars(amount: Maybe<number | string>) {
  const dollars = Number(amount ?? 0).toFixed(2);
  return Number(dollars) ? `$${dollars}` : '';
}

/** Formats an amount with thousands separators and cents: "$1,234.50". */
export const inDollars = (amount: number) =>
  `${amount < 0 ? '-' : ''}$${withCommas(Math.abs(amount).toFixed(2))}`;
