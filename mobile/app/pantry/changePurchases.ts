import { saveAfterPause, saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { type PurchaseState, showUnsavedChange } from './catalog/cachedPurchases';

type Change = {
  purchaseIds: readonly string[];
  /** What the user is to see at once, wherever the purchases are shown. */
  change: Partial<PurchaseState>;
  save: () => Promise<unknown>;
};

const lineOf = (purchaseId: string) => `purchase ${purchaseId}`;

/** Takes a change off again when its request has ended: by then the cache knows what is stored. */
async function showWhileSaving({ purchaseIds, change }: Change, saving: Promise<unknown>) {
  const takeOff = showUnsavedChange(purchaseIds, change);
  try {
    await saving;
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  } finally {
    takeOff();
  }
}

/**
 * Shows a change of purchases at once and saves it after all earlier ones of the same purchases.
 * When that fails the user is told, the stored state is shown again, and the answer is false.
 */
export const changePurchases = (change: Change) =>
  showWhileSaving(change, saveInOrder(change.purchaseIds.map(lineOf), change.save));

/** The same for a quantity that is still being chosen: only the last one of a burst is sent. */
export const changeQuantity = (
  purchaseId: string,
  availableQuantity: number,
  save: () => Promise<unknown>,
  pauseMs: number,
) =>
  showWhileSaving(
    { purchaseIds: [purchaseId], change: { availableQuantity }, save },
    saveAfterPause(lineOf(purchaseId), save, pauseMs),
  );
