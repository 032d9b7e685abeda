import { readPickedDate } from '../components/common/pickedDate';
import { logError } from '../core/logging/log';
import type { PurchaseState } from '../products/catalog/fieldSets';
import type { PurchaseRecord } from '../products/purchaseRecord';
import { shownPurchase } from './catalog/cachedPurchases';
import type { WithFrozen, WithUpdateExpirationDate } from './catalog/withPurchaseChanges';
import { changePurchases } from './changePurchases';

type Editing = WithFrozen &
  WithUpdateExpirationDate & {
    purchase: PurchaseRecord;
    /** Called with every change at once, and again with what was stored. */
    onChange?: (changes?: Partial<PurchaseState> | null) => void;
  };

/** What a sheet can change about its purchase. Each function returns whether the change was saved. */
export function editingOf({
  purchase: { id = '', frozen },
  onChange,
  updatePurchaseFrozenStatus,
  updatePurchaseExpirationDate,
}: Editing) {
  const save = async (change: Partial<PurchaseState>, send: () => Promise<unknown>) => {
    onChange?.(change);
    const isSaved = await changePurchases({ purchaseIds: [id], change, save: send });
    onChange?.(shownPurchase(id));
    return isSaved;
  };

  return {
    save,
    toggleFrozen: () =>
      save({ frozen: !frozen }, () =>
        updatePurchaseFrozenStatus({ purchaseId: id, frozen: !frozen }),
      ),
    /** Takes the date picker's text. */
    changeExpirationDate: async (dateText: string) => {
      const expirationDate = readPickedDate(dateText);
      if (!expirationDate) {
        logError('Invalid expiration date in updatePurhcaseExpirationDate');
        return false;
      }
      return save({ expirationDate }, () =>
        updatePurchaseExpirationDate({ purchaseId: id, expirationDate: dateText }),
      );
    },
  };
}
