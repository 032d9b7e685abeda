import { all } from '../core/database/database.ts';
import { daysAgo } from '../core/dates/daysAgo.ts';

/** Older prices tell less than those of the other products. */
const DAYS_OF_VALIDITY = 365;

export type PaidPrice = (storeId: number, productId: number) => number | undefined;

/**
 * Returns a function that tells what the household last paid for a package of a product at a
 * retailer: at any, or only at this one. Weighed goods are left out, because their packages differ.
 */
export function paidPrices(householdId: number, onlyStoreId?: number): PaidPrice {
  const paid = all<{ storeId: number; productId: number; price: number }>`
    SELECT storeId, productId, max(purchaseDate),
      coalesce(unitPrice, price / coalesce(purchasedQuantity, 1)) AS price
    FROM purchases
    WHERE householdId = ${householdId} AND storeId = coalesce(${onlyStoreId}, storeId)
    AND productId NOT NULL AND price > 0
      AND purchaseDate > ${daysAgo(DAYS_OF_VALIDITY)} AND unitType IS NULL
      AND (purchasedQuantity IS NULL OR purchasedQuantity = round(purchasedQuantity))
    GROUP BY storeId, productId`;
  const prices = new Map(paid.map(row => [`${row.storeId} ${row.productId}`, row.price]));
  return (storeId, productId) => prices.get(`${storeId} ${productId}`);
}
