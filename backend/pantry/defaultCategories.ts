import { type Sql, sql } from '../core/database/sql.ts';
import { storedToday } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import { PANTRY_CATEGORIES } from '../schema/words.ts';
import { BOUGHT_AT } from './purchaseAccess.ts';

/** What is in stock, with a column `today`. */
export const stockToday = (user: Pick<User, 'timeZone'>) =>
  sql`(SELECT ${storedToday(user)} AS today), stock`;

/** For so many days, food counts as recently added. */
export const DAYS_OF_NEW_FOOD = 7;
const START_OF_NEW_FOOD = sql`strftime('%Y-%m-%dT%H:%M:%SZ', 'now', ${`-${DAYS_OF_NEW_FOOD} days`})`;

/** These categories also contain all purchases that meet a condition on `stockToday`. */
export const TAKES_IN: Record<string, Sql> = {
  'Expiring Soon': sql`NOT frozen AND expirationWarning <= today`,
  'Recently Added': sql`recordedAt >= ${START_OF_NEW_FOOD}`,
  Frozen: sql`frozen`,
  Uncategorized: sql`NOT EXISTS (SELECT 1 FROM filedPurchases WHERE purchaseId = stock.id)`,
  'Missing Ingredient Match': sql`coreIngredientId IS NULL AND canExpire`,
  All: sql`TRUE`,
};

/**
 * Every pantry begins with these categories, in this order. The application recognises them by
 * name.
 */
export const DEFAULT_CATEGORIES = [
  'Expiring Soon',
  'Recently Added',
  ...new Set(Object.values(PANTRY_CATEGORIES)),
  'Frozen',
  'Uncategorized',
  'Missing Ingredient Match',
  'All',
];

export type Sorting = { sortKey: Sql; descending?: boolean };

// Sorts food to use now first, then expired food, then the rest by date.
const EXPIRATION_WINDOW: Sorting = {
  sortKey: sql`CASE
    WHEN frozen OR expirationDate IS NULL THEN 3
    WHEN expirationDate <= today THEN 1
    WHEN expirationWarning <= today THEN 0
    ELSE 2
  END || coalesce(expirationDate, '')`,
};

/** The orders that a user can choose, by the names that the application uses. */
const CHOSEN_SORTINGS = new Map<string, Sorting>([
  ['EXPIRATION_WINDOW', EXPIRATION_WINDOW],
  ['EXPIRING_SOONEST', { sortKey: sql`coalesce(expirationDate, '9')` }],
  ['RECENTLY_PURCHASED', { sortKey: BOUGHT_AT, descending: true }],
  ['ALPHABETICAL', { sortKey: sql`lower(productName)` }],
  ['OLDEST', { sortKey: BOUGHT_AT }],
]);

/** These default categories are always sorted in their own way, whatever the user has chosen. */
const OWN_SORTINGS = new Map<string, Sorting>([
  ['Expiring Soon', EXPIRATION_WINDOW],
  ['Recently Added', { sortKey: sql`recordedAt`, descending: true }],
]);

export const sortingOf = (categoryName: string, sortType?: string | null) =>
  OWN_SORTINGS.get(categoryName) ?? CHOSEN_SORTINGS.get(sortType ?? '') ?? EXPIRATION_WINDOW;
