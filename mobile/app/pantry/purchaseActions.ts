import { track } from '../core/analytics/track';
import type { PurchaseRecord } from '../products/purchaseRecord';
import {
  changeExpirationDate,
  changePurchases,
  restorePurchase,
  toggleFrozen,
  USE_UP,
} from './changePurchases';

export type PurchaseListeners = {
  /** Called when a change of the purchase has been saved. */
  onSaved?: () => void;
  onRemove?: (purchaseId: string) => void;
  /** Called when a removal, or undoing it, has been saved. */
  afterRemove?: (purchaseId: string) => void;
};

/** Returns what the sheet of a purchase can do with it. The listeners hear of each success. */
export function purchaseActions(purchase: PurchaseRecord, listeners: PurchaseListeners) {
  const { id = '', product } = purchase;
  const { onSaved, onRemove, afterRemove } = listeners;
  const save = async (saving: Promise<boolean>) => {
    const isSaved = await saving;
    if (isSaved) onSaved?.();
    return isSaved;
  };
  const changeStatus = async (saving: Promise<boolean>) => {
    if (await save(saving)) afterRemove?.(id);
  };
  return {
    remove() {
      changeStatus(changePurchases([id], USE_UP));
      onRemove?.(id);
      track('PURCHASE_REMOVED', { product_id: product?.id, came_from: 'EditPurchaseItemModal' });
    },
    bringBack() {
      changeStatus(restorePurchase({ id }));
    },
    changeDate: (picked: string) => save(changeExpirationDate(purchase, picked)),
    toggleFrozen: () => save(toggleFrozen(purchase)),
  };
}
