import { saveAfterPause, saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { optimisticPurchaseUpdate } from './catalog/cachedPurchases';
import type { PurchaseState } from './catalog/fieldSets';

/** The changes of one purchase are saved one after the other. */
export const lineOf = (purchaseId: string) => `purchase ${purchaseId}`;

type Change = {
  purchaseIds: readonly string[];
  /** What the user is to see at once, wherever the purchases are shown. */
  change: Partial<PurchaseState>;
  save: () => Promise<unknown>;
  /** While the user may still press on: only the last change of a burst is saved. */
  pauseMs?: number;
};

/**
 * Shows a change of purchases at once and saves it after all earlier ones of the same purchases.
 * When that fails the user is told, the stored state is shown again, and the answer is false.
 */
export async function changePurchases({ purchaseIds, change, save, pauseMs }: Change) {
  const lines = purchaseIds.map(lineOf);
  const saving =
    pauseMs === undefined ? saveInOrder(lines, save) : saveAfterPause(lines, save, pauseMs);
  // Not before: an earlier change may just have been sent, and what it shows belongs under this one.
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
