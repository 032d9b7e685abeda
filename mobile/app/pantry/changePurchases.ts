import { saveAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { showFailure } from '../core/toast/failures';
import type { PurchaseState } from '../products/catalog/fieldSets';
import { cacheIdOf } from './catalog/cachedPurchases';

type Change = {
  purchaseIds: readonly string[];
  /** Shown at once in all lists that contain the purchases. */
  change: Partial<PurchaseState>;
  /** Its answer contains the changed purchases, which updates the cache. */
  save: () => Promise<unknown>;
  /** Waits for further presses, so that only the last change is saved. */
  pauseMs?: number;
};

/**
 * Shows a change of purchases at once, and saves it after earlier changes of the same purchases. If
 * saving fails, it tells the user, restores the saved state and resolves to false.
 */
export async function changePurchases({ purchaseIds, change, save, pauseMs }: Change) {
  const { things, show } = changeOfRecords(purchaseIds.map(cacheIdOf), change);
  try {
    await saveAtOnce({ things, show }, save, pauseMs);
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  }
}
