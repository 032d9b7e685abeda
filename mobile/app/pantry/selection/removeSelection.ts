import { ToastService } from '../../core/toast/toastService';
import { confirmDeletingAll } from '../askToDeleteAll';
import { emptyPantry } from '../deletePurchases';
import type { ProductOptionsCardOptions } from './productOptionsCards';
import {
  type Card,
  isLarge,
  showConfirmAlert,
  trackProducts,
  updatePurchases,
} from './selectionCard';

const askToRemove = ({ allSelected }: ProductOptionsCardOptions) =>
  showConfirmAlert({
    subtitle: allSelected ? 'Remove all purchases?' : 'Remove all selected purchases?',
    confirmText: 'Remove',
    isDestructive: true,
    denyText: 'Cancel',
  });

/** Deletes the whole category: purchases that are only used up would stay in the history. */
async function deleteCategoryContents(card: Card, category: { id: string; name: string }) {
  if (!(await confirmDeletingAll(category))) return false;
  card.onClose();
  emptyPantry(category.id).then(answer => {
    if (answer && !answer.isOvertaken) ToastService.showToast('The purchases have been removed');
  });
  return true;
}

/** Removes the selected purchases from the pantry. */
export async function onRemovePurchases(card: Card) {
  const { options, undos } = card;
  const { allSelected, purchaseIds, purchaseCategoryId: id, purchaseCategoryName: name } = options;
  if (allSelected && id && name) return deleteCategoryContents(card, { id, name });
  if ((allSelected || isLarge(options)) && !(await askToRemove(options))) return false;

  const count = purchaseIds.length;
  const [progressText, doneText] =
    count > 1
      ? [
          `Removing ${count} purchases from your pantry`,
          `${count} purchases were removed from your pantry`,
        ]
      : ['Removing the purchase from your pantry', 'The purchase was removed from your pantry'];
  undos.remove = async () => {
    if (!(await updatePurchases(card, 'bringBack'))) return false;
    ToastService.showToast(
      count === 1 ? 'Your purchase has been restored' : 'Your purchases have been restored',
    );
    card.selectItems(options.ids, purchaseIds);
    card.stopTimeout();
    return true;
  };
  card.onClose();
  trackProducts('PURCHASE_REMOVED', options);
  updatePurchases(card, 'useUp', { undo: progressText, undoButton: 'Cancel' }).then(
    isRemoved => isRemoved && ToastService.showToast(doneText),
  );
  return true;
}
