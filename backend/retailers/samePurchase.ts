import { all } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import type { Invoice } from '../invoices/tables.ts';
import { dayOf } from '../pantry/purchaseExpiry.ts';
import { SEEN_BY_USER } from '../stores/invoices.ts';

type Paid = { date?: string; total?: number; storeId?: number };

/**
 * Returns the invoice that has brought the same purchase in another way. People photograph the receipts of stores
 * that also send their orders.
 */
export function samePurchase(
  user: User,
  importSource: Invoice['importSource'],
  { date, total, storeId }: Paid,
) {
  if (!date) return undefined;
  const isOnThatDay = ({ purchaseDate }: Invoice) =>
    purchaseDate && dayOf(user, purchaseDate).slice(0, 10) === dayOf(user, date).slice(0, 10);
  return all<Invoice>(
    `SELECT * FROM invoices
     WHERE importSource = ? AND total = ? AND coalesce(storeId = ?, TRUE) AND ${SEEN_BY_USER}`,
    importSource,
    total,
    storeId,
    user.householdId,
    user.id,
  ).find(isOnThatDay);
}
