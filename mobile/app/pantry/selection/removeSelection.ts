import { ToastService } from '../../core/toast/toastService';
import type { ProductOptionsCardOptions } from './productOptionsCards';
import {
  type Card,
  isLarge,
  showConfirmAlert,
  trackProducts,
  updatePurchases,
} from './selectionCard';

const askBeforeRemoval = ({ allSelected, purchaseCategoryName }: ProductOptionsCardOptions) =>
  allSelected && purchaseCategoryName
    ? showConfirmAlert({
        subtitle: `Are you sure you want to delete all purchases from ${purchaseCategoryName}?`,
        confirmText: 'Delete All',
        isDestructive: true,
        denyText: 'Cancel',
      })
    : showConfirmAlert({
        subtitle: allSelected ? 'Remove all purchases?' : 'Remove all selected purchases?',
        confirmText: 'Remove',
        isDestructive: true,
        denyText: 'Cancel',
      });

/** Removes the selected purchases from the pantry. */
export async function onRemovePurchases(card: Card) {
  const { options, undos } = card;
  const { allSelected, purchaseIds } = options;
  if ((allSelected || isLarge(options)) && !(await askBeforeRemoval(options))) return false;

  const count = purchaseIds.length;
  const [progressText, doneText] =
    count > 1
      ? [
          `Removing ${count} purchases from your pantry`,
          `${count} purchases were removed from your pantry`,
        ]
      : ['Removing the purchase from your pantry', 'The purchase was removed from your pantry'];
  undos.remove = async () => {
    if (!(await updatePurchases(card, 'IN_STOCK'))) return false;
    ToastService.showToast(
      count === 1 ? 'Your purchase has been restored' : 'Your purchases have been restored',
    );
    card.selectItems(options.ids, purchaseIds);
    card.stopTimeout();
    return true;
  };
  card.onClose();
  trackProducts('PURCHASE_REMOVED', options);
  updatePurchases(card, 'CONSUMED', { undo: progressText, undoButton: 'Cancel' }).then(
    isRemoved => isRemoved && ToastService.showToast(doneText),
  );
  return true;
}
