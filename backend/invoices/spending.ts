import { all, column, one } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { localDate } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import { roundToCents } from '../core/roundToCents.ts';
import { AMOUNT_PAID, DATE_OF_INVOICE, spentBy } from './invoices.ts';

const MONTHS_SHOWN = 6;

const DAYS_OF_PERIOD = new Map([
  ['1w', 7],
  ['1m', 30],
  ['6m', 183],
  ['1y', 365],
]);

const sinceOf = (period?: string | null) => {
  const days = DAYS_OF_PERIOD.get(period ?? '');
  return days ? daysAgo(days) : '';
};

// The colours also differ in brightness, for people who can't tell all colours apart.
const COLORS = [
  '#0B6E4F',
  '#FCA019',
  '#2A5FD0',
  '#E5484D',
  '#8AD1B0',
  '#6B3FA0',
  '#F5C84C',
  '#4BA3C7',
  '#7A4A2B',
  '#C3CCDD',
  '#B5485F',
  '#9CCB3B',
  '#1B3A6B',
  '#F0A58F',
  '#5E6B85',
  '#E39AD0',
];

const sum = (entries: { total: number }[]) =>
  roundToCents(entries.reduce((total, entry) => total + entry.total, 0));

/** What was paid for each invoice of a user since a day. */
const paidBy = (user: User, since: string) => sql`
  SELECT id, storeName, ${DATE_OF_INVOICE} AS date, ${AMOUNT_PAID} AS paid, coalesce(tax, 0) AS tax
  FROM invoices
  WHERE ${spentBy(user)} AND ${DATE_OF_INVOICE} >= ${since} AND ${AMOUNT_PAID} > 0`;

/**
 * Returns the last six months with what was spent in each of them. The present month comes last.
 */
export function spendByMonth(user: User) {
  const monthOf = (moment: Date) => localDate(user, moment).slice(0, 7);
  const totals = new Map<string, number>();
  const spent = all<{ date: string; total: number }>`
    SELECT date, paid AS total FROM (${paidBy(user, daysAgo(MONTHS_SHOWN * 31))})`;
  for (const { date, total } of spent) {
    // Receipts without a time have the same date in every time zone.
    const month = date.includes('T') ? monthOf(new Date(date)) : date.slice(0, 7);
    totals.set(month, (totals.get(month) ?? 0) + total);
  }
  const [year, thisMonth] = monthOf(new Date()).split('-').map(Number);
  const months = Array.from({ length: MONTHS_SHOWN }, (_, place) => {
    const first = new Date(Date.UTC(year, thisMonth - 1 - place, 1));
    return {
      month: first.toLocaleString('en-US', { month: 'short', timeZone: 'UTC' }),
      total: roundToCents(totals.get(first.toISOString().slice(0, 7)) ?? 0),
    };
  }).reverse();
  const since = months.findIndex(({ total }) => total > 0);
  // Leaves out the months before the first invoice.
  const known = since < 0 ? [] : months.slice(since);
  // The present month has only begun, so it says little about the others.
  const whole = known.length > 1 ? known.slice(0, -1) : known;
  return {
    valid: known.length > 0,
    data: JSON.stringify(known.length > 0 ? months : []),
    averageSpend: whole.length > 0 ? roundToCents(sum(whole) / whole.length) : 0,
  };
}

export function spendByStore(user: User, period?: string | null) {
  const spent = all<{ retailer_name: string; total: number }>`
    SELECT coalesce(storeName, 'Other') AS retailer_name, sum(paid) AS total
    FROM (${paidBy(user, sinceOf(period))})
    GROUP BY retailer_name ORDER BY total DESC`;
  const stores = column<string>`
    SELECT coalesce(storeName, 'Other') AS name FROM invoices WHERE ${spentBy(user)}
    GROUP BY name ORDER BY min(id)`;
  return answerFor(user, spent, ({ retailer_name }) => stores.indexOf(retailer_name));
}

/**
 * The total is the same as that of the stores. A coupon on the whole receipt makes each of its
 * lines cheaper. What its lines don't explain is "Other": fees and taxes of orders, lines that
 * couldn't be read, and what was deleted.
 */
export function spendByCategory(user: User, period?: string | null) {
  const spent = all<{ category_name: string; total: number }>`
    WITH spent AS MATERIALIZED (
       SELECT id, min(tax, paid) AS tax, max(paid - tax, 0) AS forProducts,
              (SELECT total(price) FROM purchases WHERE invoiceId = paid.id AND price > 0) AS priced
       FROM (${paidBy(user, sinceOf(period))}) AS paid
     ), parts AS (
       SELECT coalesce(parents.name, categories.name, 'Other') AS category_name,
              purchases.price * min(forProducts / priced, 1) AS part
       FROM purchases JOIN spent ON spent.id = invoiceId
       LEFT JOIN products ON products.id = productId
       LEFT JOIN productCategories AS categories ON categories.id = categoryId
       LEFT JOIN productCategories AS parents ON parents.id = categories.parentId
       WHERE purchases.price > 0
       UNION ALL SELECT 'Other', max(forProducts - priced, 0) FROM spent
       UNION ALL SELECT 'Tax', tax FROM spent
     )
     SELECT category_name, sum(part) AS total FROM parts
     GROUP BY category_name HAVING sum(part) >= 0.005 ORDER BY total DESC`;
  const categories = column<string>`
    SELECT name FROM productCategories WHERE parentId IS NULL ORDER BY id`;
  const colored = [...categories, 'Tax'];
  return answerFor(user, spent, ({ category_name }) => colored.indexOf(category_name));
}

/** `placeOf` returns the place of an entry's colour, which is the same in every period. */
function answerFor<Entry extends { total: number }>(
  user: User,
  spent: Entry[],
  placeOf: (entry: Entry) => number,
) {
  const entries = spent.map(entry => ({
    ...entry,
    total: roundToCents(entry.total),
    hex_color: COLORS[placeOf(entry) % COLORS.length],
  }));
  const hasEverSpent = () => one`SELECT 1 FROM invoices WHERE ${spentBy(user)}`;
  return {
    valid: entries.length > 0 || hasEverSpent() !== undefined,
    data: JSON.stringify(entries),
    totalSpend: sum(spent),
  };
}
