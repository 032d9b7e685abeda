import { acceptChange, type ChangeTime } from '../core/changes/changeTimes.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { addRow, all, transaction } from '../core/database/database.ts';
import type { Tables } from '../core/database/tables.d.ts';
import type { Member, User } from '../core/graphql/context.ts';
import { productsLeft } from '../products/productAccess.ts';
import { changeStock } from '../products/stockChange.ts';
import { ANSWERS } from '../schema/answers.ts';
import { followProducts } from './followProducts.ts';
import type { Purchase } from './tables.ts';

/**
 * Returns how many pieces the line of a receipt or an order puts into the pantry. What was weighed
 * is one thing, not 44 % of one, and many receipts print a weight without its unit.
 */
export const piecesBought = (quantity: number, unit?: string | null) =>
  unit || !Number.isInteger(quantity) ? 1 : quantity;

type Details = Partial<Tables['purchases']>;
type Bought = Details & Pick<Purchase, 'productId'>;

const addPurchase = (user: Member, bought: Bought) =>
  addRow('purchases', {
    householdId: user.householdId,
    userId: user.id,
    recordedAt: new Date().toISOString(),
    storeName: 'Manual',
    ...bought,
  });

/**
 * Adds purchases with details of their own to the pantry, and returns their ids in the same order.
 */
export const addEachPurchase = (user: Member, bought: Bought[]) =>
  transaction(() => {
    const ids = bought.map(purchase => addPurchase(user, purchase));
    followProducts(user.householdId, ids);
    return ids;
  });

/** Adds one of each product to the pantry, and returns the new purchases' ids. */
export const addPurchases = (user: Member, productIds: (number | null)[], details: Details = {}) =>
  addEachPurchase(
    user,
    productIds.map(productId => ({ ...details, productId })),
  );

/** Like `addPurchases`, for food that didn't come from the shopping list: it may still be on it. */
export const putIntoPantry: typeof addPurchases = (user, ...added) =>
  changeStock(user.householdId, () => addPurchases(user, ...added));

/**
 * Adds products to the pantry. Those that it contains already are only added if they were bought
 * again. Their age counts from the time of the change, which may arrive days later.
 */
export function buyProducts(
  user: User,
  productIds: (string | null)[],
  boughtAgain?: boolean | null,
  changeTime: ChangeTime = timeOfChange(),
) {
  const chosen = productsLeft(user, productIds).map(({ id }) => id);
  const known = all<Pick<Purchase, 'id'> & { productId: number }>`
    SELECT id, productId FROM purchases
    WHERE productId IN ${boughtAgain ? [] : chosen} AND householdId = ${user.householdId}
    AND status = 'IN_STOCK'`;
  const held = new Set(known.map(({ productId }) => productId));
  const bought = chosen.filter(id => !held.has(id));
  const ids = putIntoPantry(user, bought, { purchaseDate: changeTime.at });
  // Whoever took out an earlier purchase of this product doesn't mean the new one. Nor does anybody
  // take back an addition after which a housemate has found the same food in the kitchen.
  const there = [...ids, ...known.map(({ id }) => id)];
  acceptChange('purchases', there, 'quantity', changeTime);
  return ids;
}

export const boughtMessage = (count: number) =>
  count === 1 ? 'The product was added to your pantry' : 'The products were added to your pantry';

export const nothingBoughtMessage = (count: number) =>
  count === 1 ? ANSWERS.productInPantry : ANSWERS.productsInPantry;
