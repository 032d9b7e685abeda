import { changeRow } from '../core/database/database.ts';
import type { Entry } from './entries.ts';
import type { CartPart, Decision, StoredLine } from './tables.ts';

// What the household has decided about the lines of a cart. A decision ends with the wish that it
// was made for: whoever adds rice again next week starts anew.

export const UNDECIDED: Decision = {
  productId: null,
  quantity: null,
  neededThen: null,
  manuallyRemoved: 0,
};

/**
 * Returns what was decided for the items that are still to buy. If all are ticked, the decision
 * waits, because a tick may be taken back.
 */
export function decisionFor({ madeFor, ...line }: StoredLine, { items }: Entry): Decision {
  const itemIds: number[] = JSON.parse(madeFor);
  const isOver = items.length > 0 && !items.some(({ id }) => itemIds.includes(id));
  if (isOver) return UNDECIDED;
  const { productId, quantity, neededThen, manuallyRemoved } = line;
  return { productId, quantity, neededThen, manuallyRemoved };
}

export function decide(parts: readonly CartPart[], change: Partial<Decision>) {
  for (const { id, decision, items } of parts) {
    changeRow('cartLines', id, {
      ...decision,
      ...change,
      madeFor: items.map(item => item.id),
    });
  }
}

/**
 * Stores the chosen quantity with what the list needs at this time. Of several parts, the first one
 * gets it all.
 */
export function chooseQuantity(parts: readonly CartPart[], quantity: number | null) {
  for (const [place, part] of parts.entries()) {
    const chosen = quantity && (place === 0 ? quantity : 0);
    decide([part], { quantity: chosen, neededThen: chosen === null ? null : part.needed });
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
