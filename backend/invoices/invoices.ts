import { all, one, run, transaction } from '../core/database/database.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';
import { HOUR_MS } from '../core/dates/durations.ts';
import { connection } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound } from '../core/refusals/errors.ts';
import { roundToCents } from '../core/roundToCents.ts';
import type { StoreConnection } from '../stores/tables.ts';
import type { Invoice } from './tables.ts';

const DAYS_OF_PAST_MONTH = 30;

/**
 * The invoices that a user may see. Members can hide what comes through their own connections from
 * the others.
 */
export const seenBy = ({ id, householdId }: { id: number | null; householdId: number }) => sql`
  invoices.householdId = ${householdId} AND (invoices.userId IS ${id} OR NOT (
    keptPrivate OR EXISTS (
      SELECT 1 FROM storeConnections WHERE storeConnections.id = storeConnectionId
      AND NOT visibilityPreference)))`;

export const invoiceOf = (user: User, id: unknown) =>
  one<Invoice>`SELECT * FROM invoices WHERE id = ${Number(id)} AND ${seenBy(user)}`;

export function markReviewed(user: User, ids: readonly (string | null)[], reviewed: boolean) {
  const known = ids.map(id => invoiceOf(user, id)?.id ?? notFound('Invoice'));
  run`UPDATE invoices SET reviewed = ${reviewed} WHERE id IN ${known}`;
}

/** Whether somebody has added purchases of this invoice to the pantry. */
export const isUsed = ({ id }: Invoice) =>
  one`SELECT 1 FROM purchases WHERE invoiceId = ${id} AND status <> 'PENDING'` !== undefined;

/** This long, a receipt is left to the member who has photographed it. */
const OWN_REVIEW_MS = HOUR_MS;

export const latestOwnReviews = () => new Date(Date.now() - OWN_REVIEW_MS).toISOString();

/**
 * Whether a housemate may be reviewing the receipt just now, although the user has photographed it,
 * too.
 */
export const isLeftToHousemate = (user: User, { userId, recordedAt, reviewed }: Invoice) =>
  userId !== null && userId !== user.id && !reviewed && recordedAt > latestOwnReviews();

/** Deletes an invoice with all its purchases. */
export function deleteInvoice({ id, householdId, storeId, orderId }: Invoice) {
  transaction(() => {
    run`DELETE FROM invoices WHERE id = ${id}`;
    if (!orderId) return;
    // A member who moved here may have deleted the same order in their former household.
    run`
      INSERT OR IGNORE INTO deletedOrders (householdId, storeId, orderId)
      VALUES (${householdId}, ${storeId}, ${orderId})`;
  });
}

/** Nothing is left to review of an order whose purchases somebody has added one by one. */
export const invoicesToReview = (user: User, connectionId: number) =>
  connection(
    all<Invoice>`
      SELECT * FROM invoices
      WHERE storeConnectionId = ${connectionId} AND NOT reviewed AND ${seenBy(user)}
        AND EXISTS (SELECT 1 FROM purchases
          WHERE invoiceId = invoices.id AND status = 'PENDING' AND productId NOT NULL)
      ORDER BY purchaseDate DESC, id DESC`,
  );

/**
 * The invoices that count as the household's spending. Finished shopping trips don't count, because
 * their prices are unknown.
 */
export const spentBy = (user: User) => sql`${seenBy(user)} AND importSource <> 'SHOPPING_LIST'`;

/**
 * What the household has paid. If the total of a receipt can't be read, it is what its lines make.
 * Nothing else may be summed up, so that all numbers of the spending agree.
 */
export const AMOUNT_PAID = sql`coalesce(invoices.total, coalesce(invoices.tax, 0) + (
  SELECT total(price) FROM purchases WHERE invoiceId = invoices.id AND price > 0))`;

/** Some receipts don't contain a date. Then the day counts on which they were imported. */
export const DATE_OF_INVOICE = sql`coalesce(invoices.purchaseDate, invoices.recordedAt)`;

function pastMonth(condition: Sql) {
  const { invoiceCount, totalCost } = one<{ invoiceCount: number; totalCost: number }>`
    SELECT count(*) AS invoiceCount, total(max(${AMOUNT_PAID}, 0)) AS totalCost FROM invoices
    WHERE ${condition} AND ${DATE_OF_INVOICE} >= ${daysAgo(DAYS_OF_PAST_MONTH)}` as {
    invoiceCount: number;
    totalCost: number;
  };
  return {
    hasImportedInvoices: invoiceCount > 0,
    invoiceCount,
    totalCost: roundToCents(totalCost),
  };
}

export const pastMonthOfUser = (user: User) => pastMonth(spentBy(user));

/**
 * Receipts that were photographed count as well, because the application shows them with those that
 * were imported. An import that has ended counts as one with invoices, even if it found nothing
 * new: the orders may be older, or have stayed in the user's former household. Otherwise the pantry
 * would promise them for ever.
 */
export function pastMonthOfConnection(user: User, { id, storeId, scrapeStatus }: StoreConnection) {
  const { hasImportedInvoices } = pastMonth(sql`storeConnectionId = ${id} AND ${seenBy(user)}`);
  return {
    ...pastMonth(sql`storeId = ${storeId} AND ${seenBy(user)}`),
    hasImportedInvoices: hasImportedInvoices || scrapeStatus === 'Done',
  };
}
