import { addRow, all, one, run, transaction } from '../core/database/database.ts';
import { changed } from '../core/events.ts';
import type { User } from '../core/graphql/context.ts';
import { addPurchases } from '../pantry/purchases.ts';
import { capitalized } from '../products/storedFoods.ts';
import type { Store } from '../stores/tables.ts';
import { findOrCreateProduct } from './findOrCreateProduct.ts';
import { isCountedInPackages, listItems, TICKED } from './listItems.ts';
import { removeRecipesFromList } from './listRecipes.ts';
import type { ListItem } from './tables.ts';

/**
 * The user is only asked this long after the last tick, because they may still be shopping before.
 */
const MINUTES_OF_REST = 60;

/**
 * Returns whether the last tick is some time ago and nobody has been asked about the trip since.
 */
export function isTripOver(householdId: number) {
  const restBegan = new Date(Date.now() - MINUTES_OF_REST * 60_000).toISOString();
  return (
    one(
      `SELECT max(tickedAt) AS lastTick FROM shoppingListItems
       WHERE householdId = ?1 AND ${TICKED} AND NOT deleted
       HAVING lastTick < ?2 AND lastTick > coalesce(
         (SELECT max(answeredAt) FROM shoppingTrips WHERE householdId = ?1), '')`,
      householdId,
      restBegan,
    ) !== undefined
  );
}

export const lastTripOf = (householdId: number) =>
  one<{ answeredAt: string }>(
    'SELECT * FROM shoppingTrips WHERE householdId = ? AND confirmed ORDER BY answeredAt DESC',
    householdId,
  )?.answeredAt;

type Trip = {
  /** False if the user says that the household wasn't shopping. */
  isConfirmed: boolean;
  storeId?: number | null;
};

const recordTrip = (householdId: number, { isConfirmed, storeId }: Trip) =>
  addRow('shoppingTrips', {
    householdId,
    storeId,
    confirmed: isConfirmed,
    answeredAt: new Date().toISOString(),
  });

/** Returns the items with these ids, or all ticked ones if there are no ids. */
const boughtItems = (householdId: number, itemIds: number[]) =>
  itemIds.length > 0
    ? listItems(
        householdId,
        'onTheList AND id IN (SELECT value FROM json_each(?))',
        JSON.stringify(itemIds),
      )
    : listItems(householdId, TICKED);

/** Removes the bought items from the list. */
export function completeTrip(
  householdId: number,
  { itemIds, ...trip }: Trip & { itemIds: number[] },
) {
  transaction(() => {
    if (trip.isConfirmed) takeOffBought(householdId, boughtItems(householdId, itemIds));
    recordTrip(householdId, trip);
  });
  if (trip.isConfirmed) changed(householdId, 'list');
}

/**
 * Removes bought items from the list. Those of a recipe are kept, so that they can be added again.
 * The recipe leaves the list with its last item.
 */
function takeOffBought(householdId: number, items: ListItem[]) {
  const ids = JSON.stringify(items.map(({ id }) => id));
  run(
    `DELETE FROM shoppingListItems
     WHERE recipeId IS NULL AND id IN (SELECT value FROM json_each(?))`,
    ids,
  );
  run(
    `UPDATE shoppingListItems SET onTheList = 0, completed = 0, tickedAt = NULL
     WHERE id IN (SELECT value FROM json_each(?))`,
    ids,
  );
  const bought = all<{ recipeId: number }>(
    `SELECT recipeId FROM shoppingListItems WHERE householdId = ? AND recipeId NOT NULL
     GROUP BY recipeId
     HAVING max(id IN (SELECT value FROM json_each(?))) AND NOT max(onTheList AND NOT deleted)`,
    householdId,
    ids,
  );
  removeRecipesFromList(
    householdId,
    bought.map(({ recipeId }) => recipeId),
  );
}

/** Ways to sell what is otherwise fresh, which then keeps for months. */
const KEPT_LONGER: [RegExp, string][] = [
  [/\bfrozen\b/i, 'Frozen'],
  [/\b(canned|cans?|tinned|tins?)\b/i, 'Canned'],
  [/\bdried\b/i, 'Dried'],
];

const FRESH_FOR_DAYS = 60;

/** Returns the text that tells what to buy. The title of a recipe's item is only its food. */
function wishOf({ recipeIngredientId, unitName, title }: ListItem) {
  const line = one<{ text: string }>(
    'SELECT rawIngredientString AS text FROM recipeIngredients WHERE id = ?',
    recipeIngredientId,
  );
  return line?.text ?? `${unitName ?? ''} ${title}`;
}

/**
 * Returns the product that the household uses for an item's ingredient. Whoever wanted frozen corn
 * hasn't bought a fresh one; "fresh or frozen" leaves it open.
 */
function productFor(user: User, item: ListItem) {
  const food = one<{
    name: string;
    daysUntilExpired: number | null;
    productId: number | null;
    productName: string | null;
  }>(
    `SELECT foods.name, foods.daysUntilExpired, products.id AS productId, productName
     FROM coreIngredients AS foods
     LEFT JOIN preferredProducts ON ingredientId = foods.id AND householdId = ?
     LEFT JOIN products ON products.id = coalesce(productId, defaultProductId)
     WHERE foods.id = ?`,
    user.householdId,
    item.coreIngredientId,
  );
  if (!food) return;
  const wish = wishOf(item);
  const [words, word] = KEPT_LONGER.find(([written]) => written.test(wish)) ?? [];
  const isUsual =
    !words ||
    / or /.test(wish) ||
    words.test(food.productName ?? '') ||
    (food.daysUntilExpired ?? FRESH_FOR_DAYS) >= FRESH_FOR_DAYS;
  return isUsual
    ? food.productId
    : findOrCreateProduct(user, { productName: `${word} ${capitalized(food.name)}` });
}

const packagesOf = (item: ListItem) =>
  isCountedInPackages(item) ? Math.ceil(item.quantity ?? 1) : 1;

/**
 * Returns the products to add to the pantry, with their quantities. An ingredient that several
 * recipes need is added once, and not at all if a product of it was bought.
 */
function productsBought(user: User, items: ListItem[]) {
  const bought = new Map<number, number>();
  const ingredientsAsProducts = new Set<number | null>();
  for (const { productId, quantity, coreIngredientId } of items) {
    if (!productId) continue;
    bought.set(productId, (bought.get(productId) ?? 0) + (quantity ?? 1));
    ingredientsAsProducts.add(coreIngredientId);
  }
  for (const item of items) {
    const { productId, coreIngredientId, title } = item;
    if (productId || (coreIngredientId && ingredientsAsProducts.has(coreIngredientId))) continue;
    const id = productFor(user, item) || findOrCreateProduct(user, { productName: title });
    bought.set(id, Math.max(bought.get(id) ?? 0, packagesOf(item)));
  }
  return bought;
}

type Bought = {
  /** Empty if all ticked items were bought. */
  itemIds: number[];
  store?: Store | null;
  /**
   * True for items that were bought with a retailer's cart, because they don't end the household's
   * own shopping trip.
   */
  skipTrip: boolean;
};

/** Moves bought items from the list into the pantry. A repeated request finds nothing to move. */
export function buyItems(user: User, { itemIds, store, skipTrip }: Bought) {
  const { householdId } = user;
  const purchaseIds = transaction(() => {
    const items = boughtItems(householdId, itemIds);
    if (!skipTrip) recordTrip(householdId, { isConfirmed: true, storeId: store?.id });
    if (items.length === 0) return [];
    const trip = {
      storeId: store?.id,
      storeName: store?.name ?? 'Shopping List',
      purchaseDate: new Date().toISOString(),
    };
    const invoiceId = addRow('invoices', {
      ...trip,
      householdId,
      userId: user.id,
      importSource: 'SHOPPING_LIST',
      recordedAt: trip.purchaseDate,
      reviewed: true,
    });
    const ids = [...productsBought(user, items)].flatMap(([productId, quantity]) =>
      addPurchases(user, [productId], { ...trip, invoiceId, availableQuantity: quantity }),
    );
    takeOffBought(householdId, items);
    return ids;
  });
  // Shows when the last trip was, even if nothing was bought.
  changed(householdId, 'list');
  if (purchaseIds.length > 0) {
    changed(householdId, 'pantry');
    changed(householdId, 'stores');
  }
  return purchaseIds;
}
