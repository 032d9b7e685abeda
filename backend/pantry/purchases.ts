import type { User } from '../core/context.ts';
import { addRow, all, changeRow, one, run, transaction, type Value } from '../core/database.ts';
import { notFound, refuse } from '../core/errors.ts';
import { changed, changedAsTold } from '../core/events.ts';
import { idsOf } from '../core/ids.ts';
import { rowLoader } from '../core/loaders.ts';
import { madeOf } from '../core/madeEarlier.ts';
import { onMemberMove } from '../core/memberMoves.ts';
import { daysInFreezer, keepingOnceOpened } from '../foods/keeping.ts';
import { type Packaging, packagingOf } from '../foods/packaging.ts';
import { openProducts } from '../products/productAccess.ts';
import { fileByProduct } from './categories.ts';
import { type Days, expiryOf, freezing, keepingTime, writtenDate } from './expiry.ts';
import { OPEN_TO_USER, storedStatus, viewer } from './purchaseLists.ts';
import type { Purchase } from './tables.ts';

const MOST_ITEMS = 9999;

/**
 * Tells the devices which purchases have changed, so that they needn't read the whole pantry again.
 */
const quantitiesChanged = (householdId: number, ids: number[]) =>
  changedAsTold(householdId, 'pantry', {
    payload_type: 'new_recipes',
    refresh_pantry: true,
    purchase_ids: ids.map(String),
  });

export const purchaseById = rowLoader<Purchase>('purchases');

type Member = Pick<User, 'id' | 'householdId'>;

export const purchaseOf = (user: Member, id: unknown) =>
  one<Purchase>(
    `SELECT * FROM purchases WHERE ${OPEN_TO_USER} AND id = ?`,
    ...viewer(user),
    Number(id),
  );

/**
 * Returns the latest purchase of the product if there are several, since orders may contain the
 * same product twice.
 */
export const purchaseInStock = (householdId: number, productId?: number) =>
  one<Purchase>(
    `SELECT * FROM purchases WHERE householdId = ? AND productId = ? AND status = 'IN_STOCK'
     ORDER BY recordedAt DESC`,
    householdId,
    productId,
  );

const ownPurchase = (user: Member, id: unknown): Purchase =>
  purchaseOf(user, id) ?? notFound('Purchase');

/** Returns those ids that belong to purchases of the user's household. */
export const ownPurchaseIds = (user: Member, ids?: readonly (string | null)[] | null) =>
  all<{ id: number }>(
    `SELECT id FROM purchases WHERE ${OPEN_TO_USER} AND id IN (SELECT value FROM json_each(?))`,
    ...viewer(user),
    JSON.stringify(idsOf(ids)),
  ).map(({ id }) => id);

type Bought = { productId: number | null; invoiceId?: number | null };

function kindOf({ productId, invoiceId }: Bought) {
  const product = one<{
    productName: string;
    food: string | null;
    shelf: string | null;
    isOwn: number;
  }>(
    `SELECT productName, coreIngredients.name AS food, productCategories.name AS shelf,
       publishedById NOT NULL AND coalesce(brand, '') = '' AND upc IS NULL AS isOwn
     FROM products
     LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId
     LEFT JOIN productCategories ON productCategories.id = categoryId WHERE products.id = ?`,
    productId,
  );
  if (!product) return undefined;
  const isTyped = !invoiceId && Boolean(product.isOwn);
  const packaging = packagingOf(product.productName, { ...product, isTyped });
  return { food: product.food, packaging };
}

function keepingTimeOf(productId: number | null, packaging?: Packaging) {
  const kindOfFood = (table: string, column: string) =>
    one<Days & { canExpire: number }>(
      `SELECT ${table}.* FROM products JOIN ${table} ON ${table}.id = ${column} WHERE products.id = ?`,
      productId,
    );
  return keepingTime(
    kindOfFood('coreIngredients', 'coreIngredientId'),
    kindOfFood('productCategories', 'categoryId'),
    packaging,
  );
}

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

/** Adds one of each product to the pantry, and returns the new purchases' ids. */
export function addPurchases(
  user: Member,
  productIds: (number | null)[],
  details: Partial<Record<keyof Purchase, Value>> = {},
) {
  return transaction(() => {
    const ids = productIds.map(productId => {
      const recordedAt = new Date().toISOString();
      const id = addRow('purchases', {
        householdId: user.householdId,
        userId: user.id,
        productId,
        recordedAt,
        storeName: 'Manual',
        // What is sold frozen is also kept frozen at home.
        ...(kindOf({ productId, invoiceId: details.invoiceId as number | null })?.packaging ===
          'frozen' && {
          frozen: true,
          frozenAt: details.purchaseDate ?? recordedAt,
        }),
        ...details,
      });
      computeExpiry(id);
      return id;
    });
    fileByProduct(user.householdId, ids);
    return ids;
  });
}

/**
 * Freezes what an earlier version has put on a shelf, though it is sold frozen. What somebody has
 * taken out of the freezer stays outside.
 */
export function freezeWhatIsSoldFrozen() {
  const unfrozen = all<Bought & { id: number; boughtAt: string }>(
    `SELECT id, productId, invoiceId, coalesce(purchaseDate, recordedAt) AS boughtAt FROM purchases
     WHERE status = 'IN_STOCK' AND NOT frozen AND daysFrozen = 0 AND frozenChangedAt IS NULL`,
  );
  for (const { id, productId, invoiceId, boughtAt } of unfrozen) {
    if (kindOf({ productId, invoiceId })?.packaging !== 'frozen') continue;
    changeRow('purchases', id, { frozen: true, frozenAt: boughtAt });
    computeExpiry(id);
  }
}

function computeExpiry(id: number) {
  const purchase = one<Purchase>('SELECT * FROM purchases WHERE id = ?', id) as Purchase;
  const { food = null, packaging } = kindOf(purchase) ?? {};
  const keeping = keepingTimeOf(purchase.productId, packaging);
  const inFreezer = daysInFreezer(food, packaging);
  const onceOpened = keepingOnceOpened(food, packaging);
  changeRow('purchases', id, expiryOf(purchase, keeping, inFreezer, onceOpened));
}

/** Updates the expiration dates in all pantries after a change of how long food keeps. */
export function computeExpiryAnew() {
  const inStock = all<{ id: number }>("SELECT id FROM purchases WHERE status = 'IN_STOCK'");
  for (const { id } of inStock) computeExpiry(id);
}

/** Adds products to the pantry, except those that it contains already. */
export function buyProducts(user: User, productIds: (string | null)[]) {
  const missing = all<{ id: number }>(
    `SELECT id FROM products WHERE id IN (SELECT value FROM json_each(?)) AND NOT EXISTS (
       SELECT 1 FROM purchases
       WHERE productId = products.id AND householdId = ? AND status = 'IN_STOCK')`,
    JSON.stringify(openProducts(user, productIds).map(({ id }) => id)),
    user.householdId,
  );
  const ids = addPurchases(
    user,
    missing.map(({ id }) => id),
  );
  if (ids.length > 0) changed(user.householdId, 'pantry');
  return ids;
}

export const bought = (count: number) =>
  count === 1 ? 'The product was added to your pantry' : 'The products were added to your pantry';

export const nothingBought = (count: number) =>
  count === 1 ? 'The product is already in your pantry' : 'The products are already in your pantry';

type Change = { status?: string | null; quantity?: number | null };

/** Leaves out those of the purchases that somebody has changed in the same way since `made`. */
const notChangedSince = (
  made: string,
  purchaseIds: number[],
  column: 'changedAt' | 'frozenChangedAt' | 'dateChangedAt' = 'changedAt',
) =>
  all<{ id: number }>(
    `UPDATE purchases SET ${column} = ?1
     WHERE id IN (SELECT value FROM json_each(?2)) AND coalesce(${column}, '') <= ?1 RETURNING id`,
    made,
    JSON.stringify(purchaseIds),
  ).map(({ id }) => id);

const changeAll = (ids: number[], assignments: string, ...values: Value[]) =>
  run(
    `UPDATE purchases SET ${assignments} WHERE id IN (SELECT value FROM json_each(?))`,
    ...values,
    JSON.stringify(ids),
  );

function setStatus(ids: number[], status: string) {
  if (status === 'CONSUMED') {
    // The quantity stays, because the history shows it and an "Undo" needs it. Removing something a
    // second time doesn't change the time at which it was used up.
    changeAll(
      ids,
      "status = 'CONSUMED', consumedAt = coalesce(consumedAt, ?)",
      new Date().toISOString(),
    );
  } else if (status === 'IN_STOCK') {
    // The line of a receipt waits until somebody has said which product it is.
    changeAll(
      ids,
      `availableQuantity = CASE availableQuantity WHEN 0 THEN 1 ELSE availableQuantity END,
       status = iif(productId IS NULL, status, 'IN_STOCK'), consumedAt = NULL`,
    );
  } else refuse('A purchase is "In Stock" or "Consumed"');
}

function setQuantity(ids: number[], quantity: number) {
  if (!(quantity >= 0 && quantity <= MOST_ITEMS)) {
    refuse(`A quantity lies between 0 and ${MOST_ITEMS}`);
  }
  // A part of a package is left, so this one is open. With "1.5" left of "2.5", it's the next one.
  changeAll(
    ids,
    `openedAt = CASE
       WHEN ?1 = CAST(?1 AS INTEGER) THEN NULL
       WHEN openedAt NOT NULL AND CAST(?1 AS INTEGER) = CAST(availableQuantity AS INTEGER) THEN openedAt
       ELSE ?2 END,
     availableQuantity = ?1`,
    quantity,
    new Date().toISOString(),
  );
  ids.forEach(computeExpiry);
}

export function changePurchases(
  householdId: number,
  purchaseIds: number[],
  { status, quantity }: Change,
  made = madeOf().at,
) {
  const ids = transaction(() => {
    const current = notChangedSince(made, purchaseIds);
    if (status) setStatus(current, storedStatus(status));
    if (quantity != null) setQuantity(current, quantity);
    return current;
  });
  if (status) changed(householdId, 'pantry');
  else quantitiesChanged(householdId, ids);
}

export function deletePurchases(householdId: number, ids: number[]) {
  run('DELETE FROM purchases WHERE id IN (SELECT value FROM json_each(?))', JSON.stringify(ids));
  changed(householdId, 'pantry');
}

/**
 * Removes everything from the pantry that a store connection has imported. It stays on its
 * invoices.
 */
export function takeImportedOut(householdId: number, storeConnectionId: number) {
  run(
    `UPDATE purchases SET status = 'PENDING' WHERE householdId = ? AND status = 'IN_STOCK'
     AND invoiceId IN (SELECT id FROM invoices WHERE storeConnectionId = ?)`,
    householdId,
    storeConnectionId,
  );
  changed(householdId, 'pantry');
}

export function setExpirationDate(user: Member, purchaseId: string, text: string, made: string) {
  const { id } = ownPurchase(user, purchaseId);
  const expirationDate = writtenDate(text) ?? refuse('Write the date as in "March 5th, 2024"');
  transaction(() => {
    if (notChangedSince(made, [id], 'dateChangedAt').length === 0) return;
    changeRow('purchases', id, { expirationDate, manualExpiration: 1 });
    computeExpiry(id);
  });
  changed(user.householdId, 'pantry');
  return purchaseOf(user, id);
}

export function setFrozen(user: Member, purchaseId: string, frozen: boolean, made: string) {
  const purchase = ownPurchase(user, purchaseId);
  transaction(() => {
    if (notChangedSince(made, [purchase.id], 'frozenChangedAt').length === 0) return;
    changeRow('purchases', purchase.id, freezing(purchase, frozen, made));
    computeExpiry(purchase.id);
  });
  changed(user.householdId, 'pantry');
  return purchaseOf(user, purchase.id);
}

/**
 * Called when a product turns out to be a different kind of food, because its purchases then belong
 * to other categories and keep for another time.
 */
export function productChangedItsKind(productId: number) {
  const held = all<Purchase>(
    "SELECT * FROM purchases WHERE productId = ? AND status = 'IN_STOCK'",
    productId,
  );
  for (const [householdId, purchases] of Map.groupBy(held, purchase => purchase.householdId)) {
    const ids = purchases.map(({ id }) => id);
    fileByProduct(householdId, ids);
    ids.forEach(computeExpiry);
  }
}

/** Called when a line of an invoice was recognised as the wrong product. */
export function reassignPurchase(user: Member, purchaseId: unknown, productId: number) {
  const { id } = ownPurchase(user, purchaseId);
  transaction(() => {
    changeRow('purchases', id, { productId });
    fileByProduct(user.householdId, [id]);
    computeExpiry(id);
  });
  changed(user.householdId, 'pantry');
  return purchaseOf(user, id);
}

onMemberMove(({ userId, from, to, purchases }) => {
  // The last member to leave also takes the purchases of those who left earlier.
  const theirs = all<{ id: number }>(
    `SELECT id FROM purchases WHERE householdId = ? AND (
       userId = ? OR NOT EXISTS (SELECT 1 FROM users WHERE householdId = purchases.householdId))`,
    from,
    userId,
  ).map(({ id }) => id);
  const list = JSON.stringify(theirs);
  if (purchases === 'deleted') {
    run('DELETE FROM purchases WHERE id IN (SELECT value FROM json_each(?))', list);
  }
  if (purchases === 'taken along') {
    run(
      'UPDATE purchases SET householdId = ? WHERE id IN (SELECT value FROM json_each(?))',
      to,
      list,
    );
    // Purchases leave the categories of the former household.
    run('DELETE FROM filedPurchases WHERE purchaseId IN (SELECT value FROM json_each(?))', list);
    fileByProduct(to, theirs);
  }
});
