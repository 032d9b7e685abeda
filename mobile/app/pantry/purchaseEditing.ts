import { readPickedDate } from '../components/pickers/pickedDate';
import { logError } from '../core/logging/log';
import type { PurchaseState } from '../products/catalog/purchaseFields';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { shownPurchase } from './catalog/cachedPurchases';
import { changePurchases, saveExpirationDate, saveFrozen } from './changePurchases';

/** Called after each change, and again when it has been saved. */
type OnChange = (changes?: Partial<PurchaseState> | null) => void;

/**
 * Returns the functions with which a sheet changes its purchase. Each resolves to whether the
 * change was saved.
 */
export function editingOf({ id = '', frozen }: PurchaseRecord, onChange?: OnChange) {
  const save = async (change: Partial<PurchaseState>, send: () => Promise<unknown>) => {
    onChange?.(change);
    const isSaved = await changePurchases({ purchaseIds: [id], change, save: send });
    onChange?.(shownPurchase(id));
    return isSaved;
  };

  return {
    save,
    toggleFrozen: () => save({ frozen: !frozen }, () => saveFrozen(id, !frozen)),
    /** Receives the date as the date picker formats it. */
    changeExpirationDate: async (dateText: string) => {
      const expirationDate = readPickedDate(dateText);
      if (!expirationDate) {
        logError('Invalid expiration date in updatePurhcaseExpirationDate');
        return false;
      }
      return save({ expirationDate }, () => saveExpirationDate(id, dateText, expirationDate));
    },
  };
}
