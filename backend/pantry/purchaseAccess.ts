import { column, one } from '../core/database/database.ts';
import { rowLoader } from '../core/database/loaders.ts';
import { sql } from '../core/database/sql.ts';
import type { Member } from '../core/graphql/context.ts';
import { notFound } from '../core/refusals/errors.ts';
import { idsOf } from '../core/refusals/ids.ts';
import { seenBy } from '../invoices/invoices.ts';
import type { Purchase } from './tables.ts';

/**
 * Selects the purchases that a user may see and change. Those that aren't in the pantry yet are only
 * visible to those who can see their invoice.
 */
export const openTo = (user: Member) => sql`purchases.householdId = ${user.householdId}
  AND (status <> 'PENDING' OR invoiceId IS NULL OR invoiceId IN (
    SELECT id FROM invoices WHERE ${seenBy(user)}))`;

/**
 * Selects what the household has bought, also if it never came into the pantry, such as
 * paper towels in an imported order. The line of a receipt counts after somebody has
 * confirmed its product.
 */
export const BOUGHT = sql`(status <> 'PENDING' OR productId NOT NULL AND EXISTS (
  SELECT 1 FROM invoices WHERE invoices.id = invoiceId AND importSource = 'STORE'))`;

/** An order may be imported months later. */
export const BOUGHT_AT = sql`coalesce(purchaseDate, recordedAt)`;

export const purchaseById = rowLoader<Purchase>('purchases');

export const purchaseOf = (user: Member, id: unknown) =>
  one<Purchase>`SELECT * FROM purchases WHERE ${openTo(user)} AND id = ${Number(id)}`;

/**
 * Returns the latest purchase of the product if there are several, since orders may contain the
 * same product twice.
 */
export const purchaseInStock = (householdId: number, productId?: number) =>
  one<Purchase>`
    SELECT * FROM purchases WHERE householdId = ${householdId} AND productId = ${productId}
    AND status = 'IN_STOCK'
    ORDER BY recordedAt DESC`;

/**
 * Returns, of the packages of a product that the household had at this time, the one that expires
 * first.
 */
export const nextPurchaseToUse = (householdId: number, productId: number, time: string) =>
  one<Purchase>`
    SELECT * FROM purchases WHERE householdId = ${householdId} AND productId = ${productId}
    AND status = 'IN_STOCK'
      AND min(recordedAt, coalesce(purchaseDate, recordedAt)) <= ${time}
    ORDER BY expirationDate IS NULL, expirationDate, recordedAt`;

export const ownPurchase = (user: Member, id: unknown): Purchase =>
  purchaseOf(user, id) ?? notFound('Purchase');

/** Returns those ids that belong to purchases of the user's household. */
export const ownPurchaseIds = (user: Member, ids?: readonly (string | number | null)[] | null) =>
  column<number>`SELECT id FROM purchases WHERE ${openTo(user)} AND id IN ${idsOf(ids)}`;

/** Returns the ids of a mutation's purchases, which are given as one id or as a list. */
export function namedPurchaseIds(
  user: Member,
  {
    purchaseId,
    purchaseList,
  }: { purchaseId?: string | null; purchaseList?: (string | null)[] | null },
) {
  const ids = ownPurchaseIds(user, purchaseList ?? [purchaseId ?? null]);
  return ids.length > 0 ? ids : notFound('Purchase');
}
