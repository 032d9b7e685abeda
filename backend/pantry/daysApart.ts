import { sql } from '../core/database/sql.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { dayOf } from './purchaseExpiry.ts';

// Stores date an order on the day before the pick-up or after it, and people photograph receipts
// days later. So invoices of different days can tell of the same purchase.

export const MOST_DAYS_APART = 3;

/**
 * Selects the invoices that can be so near to a time. On which day they were is decided by the
 * user's time zone: see `daysBetween`.
 */
export const isDatedNear = (time: string) => sql`(
  purchaseDate IS NULL OR purchaseDate BETWEEN date(${time}, ${`-${MOST_DAYS_APART + 1} days`})
    AND date(${time}, ${`+${MOST_DAYS_APART + 2} days`}))`;

export function daysBetween(user: Pick<User, 'timeZone'>, one: string, other: string) {
  const [first, last] = [one, other].map(moment => Date.parse(dayOf(user, moment).slice(0, 10)));
  return Math.abs(first - last) / DAY_MS;
}
