import dayjs from './dayjs';
import type { Maybe } from './maybe';

type DateLike = string | number | Date;

type PurchaseExpirationStatus = 'frozen' | 'expired' | 'warning' | 'good';

export type PurchaseFreshness = {
  node: {
    frozen?: Maybe<boolean>;
    expirationDate?: Maybe<string>;
    expirationWarning?: Maybe<string>;
  };
};

const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * Today as "2026-10-22", the format of the back end. It doesn't use dayjs, which is too slow for
 * every row of a long list.
 */
function today() {
  const now = new Date();
  return `${now.getFullYear()}-${twoDigits(now.getMonth() + 1)}-${twoDigits(now.getDate())}`;
}

/**
 * The back end sends a day as midnight in UTC, but the day begins at midnight of the user's time
 * zone. So only the date part is compared.
 */
const hasBegun = (day: Maybe<string>) => !!day && day.split('T')[0] <= today();

export function getPurchaseExpirationStatusString({
  node,
}: PurchaseFreshness): PurchaseExpirationStatus {
  // Frozen food doesn't expire, even if the user has set a date that has passed.
  if (node.frozen) return 'frozen';
  if (hasBegun(node.expirationDate)) return 'expired';
  if (hasBegun(node.expirationWarning)) return 'warning';
  return 'good';
}

/** The rest of a purchase, in packages: "2", "1.5", or "50%" when less than one is left. */
export function formatAvailableQuantity(packages: number) {
  return packages < 1 ? `${Number((packages * 100).toFixed(2))}%` : `${packages}`;
}

const MILLISECONDS_PER_DAY = 86_400_000;

const daysAgo = (date: DateLike) =>
  Math.round(Math.abs(dayjs().diff(dayjs(date))) / MILLISECONDS_PER_DAY);

export function getTimeAgo(date: DateLike) {
  const age = (value: number, unit: string) => ({
    value,
    text: `${unit}${value === 1 ? '' : 'S'} OLD`,
  });
  const days = daysAgo(date);
  if (days >= 30) return age(Math.round(days / 30), 'MONTH');
  if (days >= 7) return age(Math.round(days / 7), 'WEEK');
  return age(days, 'DAY');
}

export function formatTimeFromSeconds(seconds: Maybe<number>) {
  if (seconds === 0) return '0 min';
  if (!seconds) return '';
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  return [hours && `${hours} hr`, minutes && `${minutes} min`].filter(Boolean).join(' ');
}

/** The reminder's hours run from 1 to 24: 12 is 12 AM, and 24 is 12 PM. */
export function dayHourFormat(dayHour: number) {
  const isAfternoon = dayHour > 12;
  const hour = isAfternoon ? dayHour - 12 : dayHour;
  return `${twoDigits(hour)}:00 ${isAfternoon ? 'PM' : 'AM'}`;
}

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
