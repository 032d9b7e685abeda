import { PANTRY_CATEGORIES } from '../schema/words.ts';

/**
 * What is in stock, with a column `today`. Pass `storedToday(user)` as the first value of the
 * statement.
 */
export const STOCK_TODAY = '(SELECT ? AS today), stock';

/** For so many days, food counts as recently added. */
export const DAYS_OF_NEW_FOOD = 7;
const START_OF_NEW_FOOD = `strftime('%Y-%m-%dT%H:%M:%SZ', 'now', '-${DAYS_OF_NEW_FOOD} days')`;

/** These categories also contain all purchases that meet a condition on `STOCK_TODAY`. */
export const TAKES_IN: Record<string, string> = {
  'Expiring Soon': 'NOT frozen AND expirationWarning <= today',
  'Recently Added': `recordedAt >= ${START_OF_NEW_FOOD}`,
  Frozen: 'frozen',
  Uncategorized: 'NOT EXISTS (SELECT 1 FROM filedPurchases WHERE purchaseId = stock.id)',
  'Missing Ingredient Match': 'coreIngredientId IS NULL AND canExpire',
  All: 'TRUE',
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

export type Sorting = { sortKey: string; descending?: boolean };

// Sorts food to use now first, then expired food, then the rest by date.
const EXPIRATION_WINDOW: Sorting = {
  sortKey: `CASE
    WHEN frozen OR expirationDate IS NULL THEN 3
    WHEN expirationDate <= today THEN 1
    WHEN expirationWarning <= today THEN 0
    ELSE 2
  END || coalesce(expirationDate, '')`,
};

const BOUGHT_AT = 'coalesce(purchaseDate, recordedAt)';

/** The orders that a user can choose, by the names that the application uses. */
const CHOSEN_SORTINGS = new Map<string, Sorting>([
  ['EXPIRATION_WINDOW', EXPIRATION_WINDOW],
  ['EXPIRING_SOONEST', { sortKey: "coalesce(expirationDate, '9')" }],
  ['RECENTLY_PURCHASED', { sortKey: BOUGHT_AT, descending: true }],
  ['ALPHABETICAL', { sortKey: 'lower(productName)' }],
  ['OLDEST', { sortKey: BOUGHT_AT }],
]);

/** These default categories are always sorted in their own way, whatever the user has chosen. */
const OWN_SORTINGS = new Map<string, Sorting>([
  ['Expiring Soon', EXPIRATION_WINDOW],
  ['Recently Added', { sortKey: 'recordedAt', descending: true }],
]);

export const sortingOf = (categoryName: string, sortType?: string | null) =>
  OWN_SORTINGS.get(categoryName) ?? CHOSEN_SORTINGS.get(sortType ?? '') ?? EXPIRATION_WINDOW;
