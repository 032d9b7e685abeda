import { all, changeRow, column } from '../core/database/database.ts';
import { fileByProduct } from './categories.ts';
import { computeExpiry, isSoldFrozen } from './purchaseExpiry.ts';
import type { Purchase } from './tables.ts';

type Bought = Pick<Purchase, 'id' | 'productId' | 'invoiceId'> & { boughtAt: string };

/**
 * What is sold frozen is also kept frozen at home. What somebody has taken out of the freezer stays
 * outside. Returns the ids of what was frozen.
 */
function freezeWhatIsSoldFrozen(purchaseIds: number[]) {
  const unfrozen = all<Bought>(
    `SELECT id, productId, invoiceId, coalesce(purchaseDate, recordedAt) AS boughtAt FROM purchases
     WHERE id IN ? AND NOT frozen AND daysFrozen = 0 AND NOT EXISTS (
       SELECT 1 FROM changeTimes
       WHERE tableName = 'purchases' AND recordId = purchases.id AND field = 'frozen')`,
    purchaseIds,
  );
  return unfrozen.filter(isSoldFrozen).map(({ id, boughtAt }) => {
    changeRow('purchases', id, { frozen: true, frozenAt: boughtAt });
    return id;
  });
}

/**
 * Stores all that purchases have from their products: their categories, whether they are frozen, and
 * until when they keep. Call this for new purchases, and when they get another product, or when that
 * turns out to be another food.
 */
export function followProducts(householdId: number, purchaseIds: number[]) {
  fileByProduct(householdId, purchaseIds);
  freezeWhatIsSoldFrozen(purchaseIds);
  purchaseIds.forEach(computeExpiry);
}

/** Earlier versions have put frozen food on a shelf. */
export const freezeFoodOfEarlierVersions = () =>
  freezeWhatIsSoldFrozen(
    column<number>("SELECT id FROM purchases WHERE status = 'IN_STOCK' AND NOT frozen"),
  ).forEach(computeExpiry);
