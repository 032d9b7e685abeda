import type { ApolloCache } from '@apollo/client';
import { changeOfCache, defineConsequences, isSaved, NEVER_SAVED } from '../core/data/change';
import { graphql } from '../core/data/graphql';
import { knownUser } from '../core/user/currentUser';
import { LIST_CHANGE } from '../shoppingList/changes/listChange';
import { NEW_PURCHASES } from './addToPantry';
import { cacheIdOf } from './catalog/cachedPurchases';
import { PURCHASES } from './changePurchases';
import { DELETED_PURCHASES, EMPTIED_PANTRY } from './deletePurchases';

// Receipts and the recipe search tell how much is in the pantry.

const invoiceOfPurchaseGQL = graphql(`
  fragment invoiceOfPurchase on PurchaseNode {
    invoice {
      id
    }
  }
`);

/** Notes which purchases have entered the pantry, and which have left it. */
class Moves {
  private readonly wasIn = new Map<string, boolean>();
  private readonly isIn = new Map<string, boolean>();

  note(ids: readonly string[], isIn: boolean, wasIn = !isIn) {
    for (const id of ids) {
      if (!this.wasIn.has(id)) this.wasIn.set(id, wasIn && isSaved(id));
      this.isIn.set(id, isIn);
    }
  }

  /** Returns 1 for each purchase that has entered the pantry, and -1 for one that has left it. */
  differences() {
    return Array.from(
      this.isIn,
      ([id, isIn]) => [id, Number(isIn) - Number(this.wasIn.get(id))] as const,
    );
  }
}

const addToCount = (cache: ApolloCache, cacheId: string, difference: number) =>
  cache.modify<{ pantryCount: number }>({
    id: cacheId,
    fields: { pantryCount: count => Math.max(count + difference, 0) },
  });

defineConsequences(changesOf => {
  const moves = new Moves();
  const added = [
    ...changesOf(NEW_PURCHASES).flatMap(({ purchases }) => purchases),
    ...changesOf(LIST_CHANGE).flatMap(made => (made.kind === 'buy' ? made.purchases : [])),
  ];
  moves.note(
    added.flatMap(({ id }) => (id === NEVER_SAVED ? [] : id)),
    true,
  );
  for (const { ids, edit } of changesOf(PURCHASES)) {
    if (edit.kind === 'useUp' || edit.kind === 'bringBack') moves.note(ids, edit.kind !== 'useUp');
  }
  const deletions = changesOf(DELETED_PURCHASES);
  for (const { ids, fromHistory } of deletions) moves.note(ids, false, !fromHistory);
  const emptyings = changesOf(EMPTIED_PANTRY);
  for (const { ids } of emptyings) moves.note(ids, false);

  const differences = moves.differences();
  if (differences.length === 0) return [];
  const deleted = [...deletions, ...emptyings].flatMap(({ ids }) => ids);
  return [
    changeOfCache(cache => {
      const total = differences.reduce((sum, [, difference]) => sum + difference, 0);
      addToCount(cache, `HouseholdNode:${knownUser()?.household?.id}`, total);
      for (const [id, difference] of differences) {
        const invoice = cache.readFragment({ id: cacheIdOf(id), fragment: invoiceOfPurchaseGQL });
        const invoiceId = invoice?.invoice?.id;
        if (invoiceId) addToCount(cache, `InvoiceNode:${invoiceId}`, difference);
      }
      for (const id of deleted) {
        // Its line stays on the receipt, from which it can be added again.
        const fields = { status: () => 'PENDING' };
        cache.modify<{ status: string }>({ id: cacheIdOf(id), fields });
      }
    }),
  ];
});
