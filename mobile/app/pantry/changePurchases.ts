import { saveAfterPause, saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import type { PurchaseState } from '../products/catalog/fieldSets';
import { optimisticPurchaseUpdate } from './catalog/cachedPurchases';

/** The changes of one purchase are saved one after the other. */
export const lineOf = (purchaseId: string) => `purchase ${purchaseId}`;

type Change = {
  purchaseIds: readonly string[];
  /** Shown at once wherever the purchases are. */
  change: Partial<PurchaseState>;
  save: () => Promise<unknown>;
  /** While the user may still press on: only the last change of a burst is saved. */
  pauseMs?: number;
};

/**
 * Shows a change of purchases at once and saves it after all earlier ones of the same purchases.
 * When that fails, it tells the user, shows the stored state again and returns false.
 */
export async function changePurchases({ purchaseIds, change, save, pauseMs }: Change) {
  const lines = purchaseIds.map(lineOf);
  const saving =
    pauseMs === undefined ? saveInOrder(lines, save) : saveAfterPause(lines, save, pauseMs);
  // Only now: an earlier change may just have been sent, and this one has to show on top of it.
  const takeOff = optimisticPurchaseUpdate(purchaseIds, change);
  try {
    await saving;
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  } finally {
    // By now the cache knows what is stored.
    takeOff();
  }
}
