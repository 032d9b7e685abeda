import {
  acceptChange,
  addDifference,
  type ChangeTime,
  unchangedSince,
} from '../core/changes/changeTimes.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import {
  addRow,
  all,
  changeRow,
  column,
  one,
  run,
  scalar,
  transaction,
} from '../core/database/database.ts';
import { MINUTE_MS } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { addEachPurchase } from '../pantry/purchases.ts';
import { broughtByReceipt, receiptsOfTrip } from '../pantry/sameTrip.ts';
import { piecesOf, unpackedAfter, unpackedFood } from '../pantry/unpacked.ts';
import type { Store } from '../stores/tables.ts';
import { listItems, TICKED } from './listItems.ts';
import { removeRecipesFromList, sizeRecipes } from './listRecipes.ts';
import { type BoughtItem, productsBought } from './productsBought.ts';
import { type BoughtAt, sentForBought } from './sentItems.ts';
import type { ListItem } from './tables.ts';
import { partlyBought } from './wishes.ts';

/**
 * The user is only asked this long after the last tick, because they may still be shopping before.
 */
const MINUTES_OF_REST = 60;

/**
 * Returns whether the last tick is some time ago and nobody has been asked about the trip since.
 */
export function isTripOver(householdId: number) {
  const restBegan = new Date(Date.now() - MINUTES_OF_REST * MINUTE_MS).toISOString();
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

const recordTrip = (householdId: number, { isConfirmed, storeId }: Trip, changeTime: ChangeTime) =>
  addRow('shoppingTrips', {
    householdId,
    storeId,
    confirmed: isConfirmed,
    answeredAt: changeTime.at,
  });

type Bought = BoughtAt & {
  /** Empty if all ticked items were bought. */
  itemIds: number[];
  changeTime: ChangeTime;
  /** Up to this time, the device knew which items others had unticked. */
  seen: ChangeTime;
};

function listedItems(householdId: number, { itemIds, changeTime, seen }: Bought) {
  if (itemIds.length === 0) return listItems(householdId, TICKED);
  const listed = unchangedSince('shoppingListItems', itemIds, changeTime, 'onTheList');
  return listItems(
    householdId,
    `onTheList AND id IN ?
     AND (completed OR id IN ?)`,
    listed,
    unchangedSince('shoppingListItems', listed, seen, 'tick'),
  );
}

/** Returns the bought items, except for those that others have unticked or added again since. */
function boughtItems(householdId: number, bought: Bought): BoughtItem[] {
  const items = listedItems(householdId, bought);
  const sent = sentForBought(
    items.map(({ id }) => id),
    bought,
  );
  return items.map(item => ({ ...item, sent: sent.get(item.id) }));
}

/** Returns the ids of the bought items. Those of the same food follow each other. */
export const boughtItemIds = (householdId: number, bought: Bought) =>
  boughtItems(householdId, bought)
    .toSorted((one, other) => (one.coreIngredientId ?? 0) - (other.coreIngredientId ?? 0))
    .map(({ id }) => id);

/** Removes the bought items from the list. */
export function completeTrip(householdId: number, trip: Trip, bought: Bought) {
  transaction(() => {
    if (trip.isConfirmed) takeOffBought(householdId, boughtItems(householdId, bought));
    recordTrip(householdId, trip, bought.changeTime);
  });
}

/**
 * How much of an item was bought: as much as was on the list when it was sent to a store, or as
 * whoever has ticked it saw there. Recipes decide by themselves how much is needed of their items.
 */
function quantityBought({ sent, recipeId, completed, tickedQuantity, quantity }: BoughtItem) {
  if (sent && recipeId === null) return sent.listedQuantity;
  return completed && tickedQuantity !== null ? tickedQuantity : quantity;
}

function asBought(item: BoughtItem): BoughtItem {
  const quantity = quantityBought(item);
  const part = (quantity ?? 1) / (item.quantity ?? 1);
  const amount = item.quantityInGramsOrMl;
  return { ...item, quantity, quantityInGramsOrMl: amount && amount * part };
}

/** Leaves on the list what a housemate has asked for in addition. Returns the other items. */
function keepRest(items: BoughtItem[]) {
  const restOf = (item: BoughtItem) =>
    addDifference(item.quantity ?? 1, -(quantityBought(item) ?? 1), Infinity);
  const begun = items.filter(item => restOf(item) > 0);
  const ids = begun.map(({ id }) => id);
  for (const item of begun) {
    changeRow('shoppingListItems', item.id, {
      quantity: restOf(item),
      completed: false,
      tickedAt: null,
      createdAt: new Date().toISOString(),
    });
  }
  partlyBought(ids);
  // Whoever moves the same items later has bought no more of them.
  acceptChange('shoppingListItems', ids, 'tick', timeOfChange());
  return items.filter(item => !begun.includes(item));
}

/**
 * Returns the ids of the named items, except for those that others have unticked since, or of which
 * they need more than was ticked.
 */
export const tickedWhole = (householdId: number, seen: Bought) =>
  seen.itemIds.length === 0 ? [] : keepRest(listedItems(householdId, seen)).map(({ id }) => id);

/**
 * Removes bought items from the list. Those of a recipe are kept, so that they can be added again.
 * The recipe leaves the list with its last item.
 */
function takeOffBought(householdId: number, items: BoughtItem[]) {
  const ids = keepRest(items).map(({ id }) => id);
  run(
    `DELETE FROM shoppingListItems
     WHERE recipeId IS NULL AND id IN ?`,
    ids,
  );
  run(
    `UPDATE shoppingListItems SET onTheList = 0, completed = 0, tickedAt = NULL
     WHERE id IN ?`,
    ids,
  );
  const bought = column<number>(
    `SELECT recipeId FROM shoppingListItems WHERE householdId = ? AND recipeId NOT NULL
     GROUP BY recipeId
     HAVING max(id IN ?) AND NOT max(onTheList AND NOT deleted)`,
    householdId,
    ids,
  );
  removeRecipesFromList(householdId, bought);
  sizeRecipes(householdId);
}

type Shopping = {
  store?: Store | null;
  /** Items that were bought with a retailer's cart don't end the household's own shopping trip. */
  isOfCart: boolean;
  /** If the items are moved in parts: those of all parts, which have one receipt in common. */
  allItemIds?: number[];
};

const noteBought = (itemIds: number[], purchaseId: number) =>
  run(
    `INSERT OR REPLACE INTO boughtItems (itemId, purchaseId, movedAt)
     SELECT value, ?, ? FROM json_each(?)`,
    purchaseId,
    timeOfChange().at,
    itemIds,
  );

/**
 * Returns what the items have become since the device last heard of changes. If a housemate has
 * moved them first, the user's later changes are made to the housemate's purchases.
 */
export const purchasesMadeOf = (itemIds: number[], seen: ChangeTime) =>
  all<{ itemId: number; purchaseId: number }>(
    'SELECT itemId, purchaseId FROM boughtItems WHERE itemId IN ? AND movedAt >= ?',
    itemIds,
    seen.at,
  );

/** People tick in the shop, and some only move it all into the pantry a day later. */
function timeOfPurchase(items: ListItem[], { at }: ChangeTime) {
  const ticks = items.map(({ completed, tickedAt }) => (completed && tickedAt) || '').toSorted();
  const lastTick = ticks.at(-1);
  return lastTick && lastTick < at ? lastTick : at;
}

const listedSince = (itemIds: number[]) =>
  scalar<string>('SELECT min(createdAt) FROM shoppingListItems WHERE id IN ?', itemIds) ?? '';

type Purchased = { storeId?: number | null; storeName: string; purchaseDate: string };

/** Returns the receipt of the parts that were moved before, if there are any. */
const receiptBegun = ({ id, householdId }: User, itemIds: number[], seen: ChangeTime) =>
  one<Purchased & { invoiceId: number }>(
    `SELECT invoices.storeId, invoices.storeName, invoices.purchaseDate, invoiceId
     FROM boughtItems
     JOIN purchases ON purchases.id = purchaseId
     JOIN invoices ON invoices.id = invoiceId
     WHERE itemId IN ? AND movedAt >= ? AND importSource = 'SHOPPING_LIST'
       AND invoices.userId = ? AND invoices.householdId = ?
     ORDER BY movedAt DESC`,
    itemIds,
    seen.at,
    id,
    householdId,
  );

const addReceipt = ({ id: userId, householdId }: User, trip: Purchased) =>
  addRow('invoices', {
    ...trip,
    householdId,
    userId,
    importSource: 'SHOPPING_LIST',
    recordedAt: new Date().toISOString(),
    reviewed: true,
  });

/**
 * Adds what was bought to the pantry. What a receipt of the same trip has brought there already, or
 * somebody has scanned while unpacking, isn't added a second time.
 */
function addToPantry(
  user: User,
  { invoiceId: begunId, ...trip }: Purchased & { invoiceId?: number },
  bought: ReturnType<typeof productsBought>,
) {
  const { id: userId, householdId } = user;
  const purchases: { purchaseId: number; itemIds: number[] }[] = [];
  const note = (itemIds: number[], purchaseId: number) => {
    noteBought(itemIds, purchaseId);
    purchases.push({ purchaseId, itemIds });
  };
  const { storeId = null, purchaseDate: at } = trip;
  const receiptIds = receiptsOfTrip({ householdId, userId, storeId, at }, [...bought.keys()]);
  const unpacked = new Set(unpackedAfter({ householdId, userId, at, purchaseDate: at }));
  const missing = [...bought].flatMap(([productId, { itemIds, quantity }]) => {
    const receiptLine = broughtByReceipt(receiptIds, productId, listedSince(itemIds));
    const known = receiptLine ? [receiptLine] : unpackedFood([...unpacked], productId);
    if (known.length > 0) note(itemIds, known[0].id);
    if (receiptLine) return [];
    for (const { id } of known) unpacked.delete(id);
    const left = known.reduce((rest, purchase) => rest - piecesOf(purchase), quantity);
    return left > 0 ? [{ productId, itemIds, quantity: left }] : [];
  });
  if (missing.length === 0) return purchases;
  const invoiceId = begunId ?? addReceipt(user, trip);
  const purchaseIds = addEachPurchase(
    user,
    missing.map(({ productId, quantity }) => ({
      ...trip,
      productId,
      invoiceId,
      availableQuantity: quantity,
      purchasedQuantity: quantity,
    })),
  );
  for (const [index, { itemIds }] of missing.entries()) note(itemIds, purchaseIds[index]);
  return purchases;
}

/**
 * Moves bought items from the list into the pantry, and returns which purchases they have become. A
 * repeated request finds nothing to move.
 */
export function buyItems(user: User, { store, isOfCart, allItemIds }: Shopping, seenItems: Bought) {
  const { householdId } = user;
  const { changeTime, seen } = seenItems;
  return transaction(() => {
    const items = boughtItems(householdId, { ...seenItems, isOfCart, storeId: store?.id });
    const begun = allItemIds && receiptBegun(user, allItemIds, seen);
    if (!isOfCart && !begun) {
      recordTrip(householdId, { isConfirmed: true, storeId: store?.id }, changeTime);
    }
    if (items.length === 0) return [];
    const trip = begun ?? {
      storeId: store?.id,
      storeName: store?.name ?? 'Shopping List',
      purchaseDate: timeOfPurchase(items, changeTime),
    };
    const purchases = addToPantry(user, trip, productsBought(user, items.map(asBought)));
    takeOffBought(householdId, items);
    return purchases;
  });
}
