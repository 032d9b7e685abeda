import type { Household } from '../core/context.ts';
import { all } from '../core/database.ts';
import { daysBack } from './invoices.ts';

const MONTHS_SHOWN = 6;

const DAYS_OF_PERIOD: Record<string, number> = { '1w': 7, '1m': 30, '6m': 183, '1y': 365 };

const sinceOf = (period?: string | null) => {
  const days = DAYS_OF_PERIOD[period ?? ''];
  return days ? daysBack(days) : '';
};

// Told apart by their lightness too, for those who see colours differently.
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
];
const colorOf = (place: number) => COLORS[place % COLORS.length];

const cents = (amount: number) => Math.round(amount * 100) / 100;
const sum = (entries: { total: number }[]) =>
  cents(entries.reduce((total, entry) => total + entry.total, 0));

/** The last six months, each with what was spent in it, the present one last. */
export function spendByMonth({ id }: Household) {
  const spent = all<{ month: string; total: number }>(
    `SELECT substr(purchaseDate, 1, 7) AS month, sum(total) AS total FROM invoices
     WHERE householdId = ? AND importSource <> 'SHOPPING_LIST' GROUP BY month`,
    id,
  );
  const totals = new Map(spent.map(({ month, total }) => [month, total]));
  const now = new Date();
  const months = Array.from({ length: MONTHS_SHOWN }, (_, place) => {
    const first = new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - place, 1));
    return {
      month: first.toLocaleString('en-US', { month: 'short', timeZone: 'UTC' }),
      total: cents(totals.get(first.toISOString().slice(0, 7)) ?? 0),
    };
  }).reverse();
  const since = months.findIndex(({ total }) => total > 0);
  // Months before the first invoice say nothing of what the household spends.
  const known = since < 0 ? [] : months.slice(since);
  return {
    valid: known.length > 0,
    data: JSON.stringify(known.length > 0 ? months : []),
    averageSpend: known.length > 0 ? cents(sum(known) / known.length) : 0,
  };
}

export function spendByStore({ id }: Household, period?: string | null) {
  const spent = all<{ retailer_name: string; total: number }>(
    `SELECT storeName AS retailer_name, sum(total) AS total FROM invoices
     WHERE householdId = ? AND purchaseDate >= ? AND storeName NOT NULL AND total > 0
     AND importSource <> 'SHOPPING_LIST' GROUP BY storeName ORDER BY total DESC`,
    id,
    sinceOf(period),
  );
  return answerFor(spent);
}

export function spendByCategory({ id }: Household, period?: string | null) {
  const spent = all<{ category_name: string; total: number }>(
    `SELECT coalesce(parents.name, categories.name, 'Other') AS category_name,
            sum(purchases.price) AS total
     FROM purchases JOIN invoices ON invoices.id = invoiceId
     LEFT JOIN products ON products.id = productId
     LEFT JOIN productCategories AS categories ON categories.id = categoryId
     LEFT JOIN productCategories AS parents ON parents.id = categories.parentId
     WHERE invoices.householdId = ? AND invoices.purchaseDate >= ? AND purchases.price > 0
     AND importSource <> 'SHOPPING_LIST' GROUP BY category_name ORDER BY total DESC`,
    id,
    sinceOf(period),
  );
  return answerFor(spent);
}

function answerFor(spent: { total: number }[]) {
  const entries = spent.map((entry, place) => ({
    ...entry,
    total: cents(entry.total),
    hex_color: colorOf(place),
  }));
  return { valid: entries.length > 0, data: JSON.stringify(entries), totalSpend: sum(entries) };
}
