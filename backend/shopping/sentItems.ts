import { all, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { listItems } from './listItems.ts';
import type { ListItem } from './tables.ts';

// What a cart has sent to its store is what the store brings. The list may say something else: the
// household has chosen another product in the cart, or asked for more since.

/** A line of a cart, as its store has received it. */
export type SentLine = { id: number; productId: number; packages: number; items: ListItem[] };

/** What a store was sent for an item. Several items can have a line in common. */
export type SentItem = Omit<SentLine, 'id' | 'items'> & {
  itemId: number;
  lineId: number;
  /** How much the list asked for. */
  listedQuantity: number | null;
};

const isSentTo = (householdId: number, storeId: number) => sql`
  storeId = ${storeId} AND NOT isBought
  AND itemId IN (SELECT id FROM shoppingListItems WHERE householdId = ${householdId})`;

const forgetSent = (householdId: number, storeId: number) =>
  run`DELETE FROM sentItems WHERE ${isSentTo(householdId, storeId)}`;

/** Notes what a store was sent. It replaces what it was sent before. */
export function noteSent(householdId: number, storeId: number, lines: readonly SentLine[]) {
  forgetSent(householdId, storeId);
  for (const { id, productId, packages, items } of lines) {
    run`
      INSERT
      OR REPLACE INTO sentItems (itemId, storeId, productId, lineId, packages, listedQuantity,
      listedUnitId)
      SELECT id, ${storeId}, ${productId}, ${id}, ${packages}, quantity, unitId
      FROM shoppingListItems WHERE id IN ${items.map(item => item.id)}`;
  }
}

/** Returns what a store was sent and is still on the list, if nobody has said that it was bought. */
export const itemsSentTo = (householdId: number, storeId: number) =>
  listItems(
    householdId,
    sql`onTheList AND id IN (
      SELECT itemId FROM sentItems WHERE ${isSentTo(householdId, storeId)})`,
  );

/** Call this when the household has bought these items with the store's cart, and none of the others. */
export function noteBoughtAt(householdId: number, storeId: number, itemIds: readonly number[]) {
  run`
    UPDATE sentItems SET isBought = 1
    WHERE ${isSentTo(householdId, storeId)} AND itemId IN ${itemIds}`;
  forgetSent(householdId, storeId);
}

export type BoughtAt = {
  storeId?: number;
  /**
   * Whether the items were bought with a cart. Without a connection, nobody could say so before they
   * were moved into the pantry.
   */
  isOfCart?: boolean;
};

/** Returns what a store was sent for items that were bought with its cart, by the items' ids. */
export const sentForBought = (
  itemIds: readonly number[],
  { storeId, isOfCart = false }: BoughtAt,
) =>
  new Map(
    all<SentItem>`
      SELECT itemId, lineId, sentItems.productId, packages,
        iif(unitId IS listedUnitId, listedQuantity, quantity) AS listedQuantity
      FROM sentItems JOIN shoppingListItems ON shoppingListItems.id = itemId
      WHERE itemId IN ${itemIds} AND sentItems.productId NOT NULL AND (isBought OR ${isOfCart})
      ORDER BY isBought, storeId IS ${storeId}`.map(sent => [sent.itemId, sent]),
  );
