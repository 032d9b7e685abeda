import dayjs from './dayjs';
import { daysSince, getTodayKey } from './dayKeys';
import type { Maybe } from './maybe';

type PurchaseExpirationStatus = 'frozen' | 'expired' | 'warning' | 'good';

export type PurchaseFreshness = {
  node: {
    frozen?: Maybe<boolean>;
    expirationDate?: Maybe<string>;
    expirationWarning?: Maybe<string>;
  };
};

/**
 * The back end sends a day as midnight in UTC, but the day begins at midnight of the user's time
 * zone. So only the date part is compared.
 */
const hasBegun = (day: Maybe<string>) => !!day && day.split('T')[0] <= getTodayKey();

export function getPurchaseExpirationStatusString({
  node,
}: PurchaseFreshness): PurchaseExpirationStatus {
  // Frozen food doesn't expire, even if the user has set a date that has passed.
  if (node.frozen) return 'frozen';
  if (hasBegun(node.expirationDate)) return 'expired';
  if (hasBegun(node.expirationWarning)) return 'warning';
  return 'good';
}

const daysAgo = (date: string) => Math.abs(daysSince(dayjs(date).toDate()));

export function getTimeAgo(date: string) {
  const age = (value: number, unit: string) => ({
    value,
    text: `${unit}${value === 1 ? '' : 'S'} OLD`,
  });
  const days = daysAgo(date);
  if (days >= 30) return age(Math.round(days / 30), 'MONTH');
  if (days >= 7) return age(Math.round(days / 7), 'WEEK');
  return age(days, 'DAY');
}
