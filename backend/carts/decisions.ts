import { all, bestEffortWrite, changeRow, run } from '../core/database/database.ts';
import type { ListItem } from '../shopping/tables.ts';
import type { Entry } from './choices.ts';
import type { CartPart, Decision, StoredCart, StoredLine } from './tables.ts';

// What the household has decided about its list at one store. A decision is about items of the list
// and ends with them: whoever adds rice again next week starts anew.

export const UNDECIDED: Decision = {
  productId: null,
  quantity: null,
  neededThen: null,
  manuallyRemoved: 0,
};

/** Returns the stored line of each item. */
export function storedLines({ id: cartId }: StoredCart, items: readonly ListItem[]) {
  const read = () =>
    new Map(
      all<StoredLine>('SELECT * FROM cartLines WHERE cartId = ?', cartId).map(line => [
        line.itemId,
        line,
      ]),
    );
  const known = read();
  const missing = items.flatMap(({ id }) => (known.has(id) ? [] : id));
  if (missing.length === 0) return known;
  bestEffortWrite(
    () =>
      run`INSERT INTO cartLines (cartId, itemId) SELECT ${cartId}, value
      FROM json_each(${missing})`,
  );
  return read();
}

/**
 * Splits an entry by what was decided about its items. A new wish joins the product that was chosen
 * for the others, but isn't removed with them.
 */
export function decidedParts(entry: Entry, lines: ReadonlyMap<number, StoredLine>) {
  const decisionOf = ({ id }: ListItem): Decision => lines.get(id) ?? UNDECIDED;
  const open = entry.items.filter(item => !decisionOf(item).manuallyRemoved);
  // Whoever wants oat milk for the "Whole Milk" on the list also cooks with it.
  const leading =
    open.find(({ productId }) => productId) ?? open.find(item => decisionOf(item).productId);
  const choiceFor = (item: ListItem) => {
    const { productId, manuallyRemoved } = decisionOf(item);
    const joined = leading && !manuallyRemoved ? decisionOf(leading).productId : null;
    return { productId: productId ?? joined, manuallyRemoved };
  };
  const parts = Map.groupBy(entry.items, item => Object.values(choiceFor(item)).join());
  return [...parts.values()].map(items => {
    const { quantity, neededThen } =
      items.map(decisionOf).find(decision => decision.quantity !== null) ?? UNDECIDED;
    return {
      ...entry,
      items,
      lineIds: items.flatMap(({ id }) => lines.get(id)?.id ?? []),
      decision: { quantity, neededThen, ...choiceFor(items[0]) },
    };
  });
}

export function decide(lineIds: readonly number[], decision: Partial<Decision>) {
  for (const id of lineIds) changeRow('cartLines', id, decision);
}

/**
 * Stores the chosen quantity with what the list needs at this time. Of several parts, the first one
 * gets it all.
 */
export function chooseQuantity(parts: readonly CartPart[], quantity: number | null) {
  for (const [place, { lineIds, needed }] of parts.entries()) {
    const chosen = quantity && (place === 0 ? quantity : 0);
    decide(lineIds, { quantity: chosen, neededThen: chosen === null ? null : needed });
  }
}

/**
 * Returns the chosen quantity, or more if the list now needs more than it did at the time of the
 * choice. Someone who chose fewer packages than needed has the rest at home.
 */
export function quantityOf({ decision: { quantity: chosen, neededThen }, needed }: CartPart) {
  if (chosen === null) return needed;
  const atHome = Math.max((neededThen ?? needed) - chosen, 0);
  return Math.max(chosen, needed - atHome);
}
