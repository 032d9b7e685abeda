import { all, changeRow, run } from '../core/database/database.ts';
import { piecesBought } from '../pantry/purchases.ts';
import { NOT_ONLY_ORDERED } from '../pantry/sameTrip.ts';
import type { Purchase } from '../pantry/tables.ts';
import type { Order, OrderItem } from './orders.ts';

/** Returns the items of an order without those that were imported earlier. */
export function newItems(invoiceId: number, items: readonly OrderItem[]) {
  const imported = new Map(
    all<{ name: string; quantity: number }>`
      SELECT name, quantity FROM importedItems WHERE invoiceId = ${invoiceId}`.map(
      ({ name, quantity }) => [name, quantity],
    ),
  );
  return items.flatMap(item => {
    const known = Math.min(imported.get(item.name) ?? 0, item.quantity);
    imported.set(item.name, (imported.get(item.name) ?? 0) - known);
    const quantity = item.quantity - known;
    // The weight of loose food may change a little when the order is packed.
    if (known > 0 && quantity < 1) return [];
    return { ...item, quantity, price: (item.price * quantity) / item.quantity };
  });
}

export const rememberItem = (invoiceId: number, { name, quantity }: OrderItem) =>
  run`
    INSERT INTO importedItems (invoiceId, name, quantity)
    VALUES (${invoiceId}, ${name}, ${quantity})
    ON CONFLICT DO UPDATE SET quantity = quantity + excluded.quantity`;

/**
 * Takes back what a store has left out or replaced since the last import, until only the ordered
 * quantity remains. What somebody has ticked on the list, unpacked before the order arrived here,
 * opened or used up has come nevertheless.
 */
function takeBack(invoiceId: number, name: string, ordered: number) {
  const lines = all<Purchase & { purchasedQuantity: number; isUntouched: number }>`
    SELECT *, status <> 'CONSUMED' AND NOT ${NOT_ONLY_ORDERED}
      AND availableQuantity =
        iif(purchasedQuantity = round(purchasedQuantity), purchasedQuantity, 1) AS isUntouched
    FROM purchases WHERE invoiceId = ${invoiceId} AND harvestedName = ${name}
    AND purchasedQuantity > 0 ORDER BY id DESC`;
  let surplus = lines.reduce((sum, line) => sum + line.purchasedQuantity, 0) - ordered;
  for (const { id, purchasedQuantity, price, isUntouched } of lines) {
    if (surplus <= 0) return;
    if (!isUntouched) continue;
    const quantity = Math.max(purchasedQuantity - surplus, 0);
    surplus -= purchasedQuantity - quantity;
    if (quantity === 0) run`DELETE FROM purchases WHERE id = ${id}`;
    else {
      changeRow('purchases', id, {
        purchasedQuantity: quantity,
        availableQuantity: piecesBought(quantity),
        price: price && (price * quantity) / purchasedQuantity,
      });
    }
  }
}

/**
 * Stores replace products, or leave them out, after an order was imported. Returns whether this one
 * contains less than before.
 */
export function takeOutMissing(invoiceId: number, { items, total, lacksItems }: Order) {
  // Without items, only an order that costs nothing was surely cancelled.
  if (lacksItems || (items.length === 0 && total > 0)) return false;
  const changed = all<{ name: string; quantity: number }>`
    SELECT name, quantity FROM importedItems WHERE invoiceId = ${invoiceId}
    AND quantity > 0`.flatMap(({ name, quantity }) => {
    const ofThatName = items.filter(item => item.name === name);
    const ordered = ofThatName.reduce((sum, item) => sum + item.quantity, 0);
    // The weight of loose food may change a little when the order is packed.
    return ordered === 0 || quantity - ordered >= 1 ? { name, ordered } : [];
  });
  for (const { name, ordered } of changed) {
    takeBack(invoiceId, name, ordered);
    run`
      UPDATE importedItems SET quantity = ${ordered} WHERE invoiceId = ${invoiceId}
      AND name = ${name}`;
  }
  return changed.length > 0;
}
