import { userById } from '../accounts/accounts.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { all, changeRow, column, one, run, scalar } from '../core/database/database.ts';
import { SAME_KIND } from '../foods/replacements.ts';
import { BOUGHT_AT } from './purchaseAccess.ts';
import { computeExpiry, dayOf, isSoldFrozen } from './purchaseExpiry.ts';
import type { Purchase } from './tables.ts';

// Many households tick what they buy, move it from the list into the pantry, and photograph the receipt at home, or
// their store sends the order. That is one purchase, whichever arrives first.

type Bought = Pick<Purchase, 'householdId' | 'userId' | 'productId' | 'storeId'> & {
  /** When it was bought. */
  at: string;
};

/** Selects what came from the shopping list, and no receipt or order has told more of it. */
const FROM_LIST = "importSource = 'SHOPPING_LIST'";
/** Selects what a receipt or an order has brought, and nobody has moved from the shopping list. */
const FROM_RECEIPT = `importSource <> 'SHOPPING_LIST'
  AND purchases.id NOT IN (SELECT purchaseId FROM boughtItems)`;

/** Returns the foods as which others may have written this one: "apples" for Gala apples. */
const alsoCalled = (coreIngredientId?: number | null) =>
  column<number>(
    `SELECT ?1 UNION SELECT ingredientId FROM ingredientSubstitutes WHERE substituteId = ?1 AND level = ?2
     UNION SELECT substituteId FROM ingredientSubstitutes WHERE ingredientId = ?1 AND level = ?2`,
    coreIngredientId,
    SAME_KIND,
  );

/** Returns the purchases in the pantry that may be the same one, and came there in another way. The likeliest is first. */
function inPantryFrom(source: string, { householdId, userId, productId, storeId, at }: Bought) {
  const product = one<{ coreIngredientId: number | null }>(
    'SELECT coreIngredientId FROM products WHERE id = ?',
    productId,
  );
  const buyer = userById(userId) ?? { timeZone: null };
  const day = (moment: string) => dayOf(buyer, moment).slice(0, 10);
  return all<Purchase>(
    // CROSS JOIN begins with the few invoices around that day, not with the whole pantry.
    `SELECT purchases.* FROM invoices
     CROSS JOIN purchases ON invoiceId = invoices.id
     CROSS JOIN products ON products.id = productId
     WHERE invoices.householdId = ?1 AND status = 'IN_STOCK' AND ${source}
       AND (invoices.purchaseDate IS NULL
         OR invoices.purchaseDate BETWEEN date(?2, '-1 day') AND date(?2, '+2 days'))
       AND (productId = ?3 OR coreIngredientId IN ?4) AND coalesce(purchases.storeId = ?5, TRUE)
     ORDER BY productId = ?3 DESC, coreIngredientId IS ?6 DESC, purchases.id`,
    householdId,
    at,
    productId,
    alsoCalled(product?.coreIngredientId),
    storeId,
    product?.coreIngredientId,
  ).filter(({ purchaseDate, recordedAt }) => day(purchaseDate ?? recordedAt) === day(at));
}

/**
 * Returns what a receipt or an order has brought already of a product that is moved from the list. What was
 * written there afterwards was bought afterwards, too.
 */
export const broughtByReceipt = (bought: Bought, listedAt: string) =>
  inPantryFrom(FROM_RECEIPT, bought).find(({ recordedAt }) => recordedAt > listedAt);

/**
 * Returns what is left of a purchase. A receipt can tell that more was bought than the list says. If it tells of fewer,
 * these are packages of what the list counts in pieces, or a weight, or each package has a line of its own.
 */
function quantityLeft(line: Purchase, listed: Purchase) {
  const used = (listed.purchasedQuantity ?? listed.availableQuantity) - listed.availableQuantity;
  const onOtherLines = scalar<number>(
    `SELECT total(availableQuantity) FROM purchases
     WHERE invoiceId = ? AND productId = ? AND status = 'IN_STOCK' AND id <> ?`,
    line.invoiceId,
    line.productId,
    line.id,
  ) as number;
  return Math.max(
    line.availableQuantity - Math.max(used, 0),
    listed.availableQuantity - onOtherLines,
  );
}

/** What a receipt or an order tells of a purchase. */
const detailsOf = (line: Purchase) => ({
  productId: line.productId,
  productIsChosen: line.productIsChosen,
  invoiceId: line.invoiceId,
  storeId: line.storeId,
  storeName: line.storeName,
  purchaseDate: line.purchaseDate,
  harvestedName: line.harvestedName,
  purchasedQuantity: line.purchasedQuantity,
  price: line.price,
  unitPrice: line.unitPrice,
  unitType: line.unitType,
});

/** The purchase from the list keeps its id, because phones without a connection may have changed it meanwhile. */
function join(listed: Purchase, line: Purchase) {
  const isFrozenAfterAll = line.frozen && !isSoldFrozen(listed);
  const left = quantityLeft(line, listed);
  changeRow('purchases', listed.id, {
    ...detailsOf(line),
    ...(isFrozenAfterAll && { frozen: line.frozen, frozenAt: line.frozenAt }),
    ...(left > 0
      ? { availableQuantity: left }
      : { status: 'CONSUMED', consumedAt: timeOfChange().at }),
  });
  run('DELETE FROM purchases WHERE id = ?', line.id);
  run(
    'DELETE FROM invoices WHERE id = ?1 AND NOT EXISTS (SELECT 1 FROM purchases WHERE invoiceId = ?1)',
    listed.invoiceId,
  );
  computeExpiry(listed.id);
}

/**
 * Call this when lines of receipts or orders have come into the pantry. What was moved there from the shopping list
 * isn't added a second time, but gets what the line tells of it. Returns the ids of the purchases.
 */
export const joinListed = (ids: readonly number[]) =>
  ids.map(id => {
    const line = one<Purchase & { at: string }>(
      `SELECT *, ${BOUGHT_AT} AS at FROM purchases
       WHERE id = ? AND status = 'IN_STOCK' AND invoiceId NOT NULL`,
      id,
    );
    const [listed] = line ? inPantryFrom(FROM_LIST, line) : [];
    if (!line || !listed) return id;
    join(listed, line);
    return listed.id;
  });
