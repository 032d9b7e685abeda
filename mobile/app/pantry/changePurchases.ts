import { saveAfterPause, saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import type { PurchaseState } from '../products/catalog/fieldSets';
import { optimisticPurchaseUpdate } from './catalog/cachedPurchases';

/** The key by which changes of one purchase are saved in order. */
export const lineOf = (purchaseId: string) => `purchase ${purchaseId}`;

type Change = {
  purchaseIds: readonly string[];
  /** Shown at once in all lists that contain the purchases. */
  change: Partial<PurchaseState>;
  save: () => Promise<unknown>;
  /** Waits for further presses, so that only the last change is saved. */
  pauseMs?: number;
};

/**
 * Shows a change of purchases at once, and saves it after earlier changes of the same purchases. If
 * saving fails, it tells the user, restores the saved state and resolves to false.
 */
export async function changePurchases({ purchaseIds, change, save, pauseMs }: Change) {
  const lines = purchaseIds.map(lineOf);
  const saving =
    pauseMs === undefined ? saveInOrder(lines, save) : saveAfterPause(lines, save, pauseMs);
  // Shown only now, because the lines above may have sent an earlier change, and this one has to
  // lie on top of it.
  const takeOff = optimisticPurchaseUpdate(purchaseIds, change);
  try {
    await saving;
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  } finally {
    // The cache contains the saved state by now.
    takeOff();
  }
}
