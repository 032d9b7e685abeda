import { userById } from '../accounts/accounts.ts';
import { all, column, count, scalar } from '../core/database/database.ts';
import { named, type Sql, sql } from '../core/database/sql.ts';
import { SAME_KIND } from '../foods/replacements.ts';
import { daysBetween, isDatedNear, MOST_DAYS_APART } from './daysApart.ts';
import { alikeFirst } from './purchaseExpiry.ts';
import type { Purchase } from './tables.ts';

// Many households tick what they buy, move it from the list into the pantry, and photograph the
// receipt at home, or their store sends the order. That is one purchase, whichever arrives first.

export type Trip = Pick<Purchase, 'householdId' | 'userId' | 'storeId'> & {
  /** When it was bought. */
  at: string;
};

/** Selects what came from the shopping list, and no receipt or order has told more of it. */
const FROM_LIST = sql`importSource = 'SHOPPING_LIST'`;
const FROM_RECEIPT = sql`importSource <> 'SHOPPING_LIST'`;
const MOVED_FROM_LIST = sql`EXISTS (SELECT 1 FROM boughtItems WHERE purchaseId = purchases.id)`;

/** Selects what the pantry would contain without an order: it came from the list, or by hand. */
export const NOT_ONLY_ORDERED = sql`(${MOVED_FROM_LIST}
  OR recordedAt < (SELECT recordedAt FROM invoices WHERE invoices.id = invoiceId))`;

/** Returns the foods as which others may have written this one: "apples" for Gala apples. */
const alsoCalled = (coreIngredientId?: number | null) =>
  column<number>`
    SELECT ${coreIngredientId}
    UNION SELECT ingredientId FROM ingredientSubstitutes
      WHERE substituteId = ${coreIngredientId} AND level = ${SAME_KIND}
    UNION SELECT substituteId FROM ingredientSubstitutes
      WHERE ingredientId = ${coreIngredientId} AND level = ${SAME_KIND}`;

/** Returns those of some purchases that are the same food as a product. The likeliest is first. */
export function sameFood(
  column: 'id' | 'invoiceId',
  ids: readonly number[],
  productId: number | null,
) {
  if (ids.length === 0) return [];
  const food = scalar<number>('SELECT coreIngredientId FROM products WHERE id = ?', productId);
  // CROSS JOIN begins with the few given purchases, not with the whole pantry.
  return all<Purchase & { isFromList: number; upc: string | null }>`
    SELECT purchases.*, upc, ${MOVED_FROM_LIST} AS isFromList
    FROM purchases CROSS JOIN products ON products.id = productId
    WHERE purchases.${named(column)} IN ${ids}
      AND (productId = ${productId} OR coreIngredientId IN ${alsoCalled(food)})
    ORDER BY productId = ${productId} DESC, coreIngredientId IS ${food} DESC, purchases.id`;
}

/** Returns what these invoices have brought of a product. The likeliest is first. */
export const sameFoodOn = (invoiceIds: readonly number[], productId: number | null) =>
  sameFood('invoiceId', invoiceIds, productId);

/**
 * Returns whether a trip and a receipt of another day are the same purchase. The more days lie
 * between them, the likelier somebody has bought the same food again, and a large receipt contains
 * the food of many small trips.
 */
export function isSameTrip(listed: readonly number[], receiptId: number, days: number) {
  const lines = count('FROM purchases WHERE invoiceId = ? AND productId NOT NULL', receiptId);
  // One list may have led to several shops. Some days later, the same few things are needed again.
  const expected = days > 1 ? listed.length : Math.min(listed.length, lines);
  // Spares the long search for hundreds of products on a short receipt.
  if (lines < expected / 2) return false;
  const shared = listed.filter(id => sameFoodOn([receiptId], id).length > 0).length;
  const differ = shared < Math.max(listed.length, lines);
  const fewest = 2 * days + Number(differ);
  return shared >= fewest && shared > expected * 0.75 && shared >= lines / 3;
}

/**
 * Returns the invoices that tell of the same trip in another way. If they are of another day,
 * `isSame` decides.
 */
function invoicesOfTrip(
  source: Sql,
  { householdId, userId, storeId, at }: Trip,
  isSame: (invoiceId: number, days: number) => boolean,
) {
  const buyer = userById(userId) ?? { timeZone: null };
  return all<{ id: number; date: string }>`
    SELECT id, coalesce(purchaseDate, recordedAt) AS date FROM invoices
    WHERE householdId = ${householdId} AND ${source} AND coalesce(storeId = ${storeId}, TRUE)
      AND ${isDatedNear(at)}`.flatMap(({ id, date }) => {
    const days = daysBetween(buyer, date, at);
    return days === 0 || (days <= MOST_DAYS_APART && isSame(id, days)) ? id : [];
  });
}

/** Returns the receipts and orders of a trip whose food is moved from the list into the pantry. */
export const receiptsOfTrip = (trip: Trip, productIds: readonly number[]) =>
  invoicesOfTrip(FROM_RECEIPT, trip, (receiptId, days) => isSameTrip(productIds, receiptId, days));

/**
 * Returns what the receipts of a trip have brought already of a product that is moved from the
 * list. What was written there afterwards was bought afterwards, too.
 */
export const broughtByReceipt = (
  receiptIds: readonly number[],
  productId: number,
  listedAt: string,
) =>
  alikeFirst(sameFoodOn(receiptIds, productId), { productId }).find(
    ({ status, isFromList, recordedAt }) =>
      status === 'IN_STOCK' && !isFromList && recordedAt > listedAt,
  );

/**
 * Returns whether a trip and a receipt contain the same food. What the receipt has told already of
 * such a trip counts as well.
 */
export const areAlike = (tripId: number | null, receiptId: number, days: number) =>
  isSameTrip(
    column<number>`
      SELECT productId FROM purchases
      WHERE invoiceId = ${tripId} OR invoiceId = ${receiptId} AND ${MOVED_FROM_LIST}`,
    receiptId,
    days,
  );

export const tripsOfReceipt = (receiptId: number, receipt: Trip) =>
  invoicesOfTrip(FROM_LIST, receipt, (tripId, days) => areAlike(tripId, receiptId, days));
