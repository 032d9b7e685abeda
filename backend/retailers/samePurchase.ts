import { all, column } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { seenBy } from '../invoices/invoices.ts';
import type { Invoice } from '../invoices/tables.ts';
import { daysBetween, isDatedNear, MOST_DAYS_APART } from '../pantry/daysApart.ts';

type Paid = {
  date?: string;
  total?: number;
  storeId?: number;
  /** What each line costs. The names of the same products differ between receipts and orders. */
  prices: readonly (number | null | undefined)[];
};

/** Fewer prices can be equal by chance. */
const FEWEST_LINES = 5;

const inCents = (prices: Paid['prices']) =>
  prices.flatMap(price => (price ? Math.round(price * 100) : []));

function countShared(prices: readonly number[], others: readonly number[]) {
  const left = [...others];
  return prices.filter(price => {
    const place = left.indexOf(price);
    if (place >= 0) left.splice(place, 1);
    return place >= 0;
  }).length;
}

/**
 * Returns the invoice that has brought the same purchase in another way. People photograph the
 * receipts of stores that also send their orders. On another day somebody may have bought the same
 * lunch again, so more lines must agree then. With fees, a tip or a replaced product, the totals
 * differ.
 */
export function samePurchase(
  user: User,
  importSource: Invoice['importSource'],
  { date, total, storeId, prices }: Paid,
) {
  const now = new Date().toISOString();
  const paid = inCents(prices);
  const nearby = all<Invoice>`
    SELECT * FROM invoices
    WHERE importSource = ${importSource} AND coalesce(storeId = ${storeId}, TRUE)
      AND ${seenBy(user)} AND ${isDatedNear(date ?? now)}
      AND (importSource = 'STORE' OR orderId IS NULL)`.map(invoice => {
    const days = daysBetween(user, invoice.purchaseDate ?? invoice.recordedAt, date ?? now);
    // The day of an unreadable date is a guess.
    return { invoice, days: date && invoice.purchaseDate ? days : Math.max(days, 1) };
  });
  return nearby
    .filter(({ days }) => days <= MOST_DAYS_APART)
    .toSorted((one, other) => one.days - other.days)
    .find(({ invoice, days }) => {
      const hasSameTotal = total !== undefined && total === invoice.total;
      if (hasSameTotal && days === 0) return true;
      const known = inCents(column`SELECT price FROM purchases WHERE invoiceId = ${invoice.id}`);
      const shared = countShared(paid, known);
      const areMost = shared >= Math.max(paid.length, known.length) * 0.75;
      return shared > 2 * days && areMost && (hasSameTotal || shared >= FEWEST_LINES);
    })?.invoice;
}
