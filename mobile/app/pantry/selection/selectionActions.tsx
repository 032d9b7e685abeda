import { track } from '../../core/analytics/track';
import { changeOrWait } from '../../core/data/change';
import { openSheetAbove } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import { addToList } from '../../shoppingList/productsOnList';
import { buyAgain } from '../addToPantry';
import { SelectPurchaseCategoriesModal } from '../components/SelectPurchaseCategoriesModal';
import { DELETED_PURCHASES } from '../deletePurchases';
import type { ProductOptionsHandler } from './productOptionsButtons';
import { onRemovePurchases } from './removeSelection';
import {
  type Card,
  isLarge,
  showConfirmAlert,
  trackProducts,
  updatePurchases,
} from './selectionCard';

async function onAddToCategory({ options }: Card) {
  openSheetAbove(<SelectPurchaseCategoriesModal manyPurchases={options.selectedProducts} />);
  options.customSideEffect?.();
  return false;
}

async function onAddToPantry(card: Card) {
  const { options, undos } = card;
  const { ids, purchaseIds } = options;
  const { answer, takeBack } = await buyAgain(ids.map(id => ({ id })));
  card.onClose();
  if (answer !== 'waits' && !answer?.added) return false;
  trackProducts('PURCHASE_ADDED', options);
  undos.addToPantry = async () => {
    card.selectItems(ids, purchaseIds);
    if (!(await takeBack())) return false;
    trackProducts('PURCHASE_REMOVED', options);
    ToastService.showToast('The purchases were removed from your pantry');
    return true;
  };
  const added = ids.length === 1 ? 'The product was' : 'The products were';
  ToastService.showToastWithAction(`${added} added to your pantry`, 'Undo', undos.addToPantry);
  return true;
}

async function onRemovePastPurchases(card: Card) {
  const { options } = card;
  const { purchaseIds: ids, submittedSearchTerm: searchTerm } = options;
  card.onClose();
  const answer = await changeOrWait(DELETED_PURCHASES, { ids, fromHistory: true, searchTerm });
  if (!answer) return false;
  trackProducts('PURCHASE_REMOVED', options);
  if (answer !== 'waits' && !answer.isOvertaken) {
    ToastService.showToast('The purchases were removed from your history');
  }
  return false;
}

async function onAddToShoppingList(card: Card) {
  const { options, undos } = card;
  const { ids, purchaseIds, cameFrom } = options;
  const isAgreed =
    !isLarge(options) ||
    (await showConfirmAlert({
      title: 'Add all selected products to Shopping List?',
      confirmText: 'Add',
      denyText: 'Cancel',
    }));
  if (!isAgreed) return false;

  const added = await addToList(ids.map(id => ({ id })));
  if (!added) return false;
  card.onClose();
  if (!added.isNew) return false;
  undos.addToShoppingList = () => {
    card.selectItems(ids, purchaseIds);
    return added.takeBack('The products were deleted from your shopping list');
  };
  ToastService.showToastWithAction(
    'The products were added to your shopping list',
    'Undo',
    undos.addToShoppingList,
  );
  track('ADDED_TO_SHOPPING_LIST', {
    count: ids.length,
    type: 'product',
    came_from: cameFrom ?? ' ',
  });
  return true;
}

async function onAddPurchasesFromInvoice(card: Card) {
  const { options } = card;
  card.onClose();
  if (!(await updatePurchases(card, 'bringBack'))) return false;
  trackProducts('PURCHASE_ADDED', options);
  ToastService.showToast(
    options.purchaseIds.length === 1
      ? 'The purchase was added to your pantry'
      : 'The purchases were added to your pantry',
  );
  return true;
}

const undoWith =
  (name: keyof Card['undos']) =>
  async ({ undos }: Card) => {
    const undo = undos[name];
    undos[name] = undefined;
    return (await undo?.()) ?? false;
  };

/** The actions by the names that the buttons use. Each resolves to whether it succeeded. */
export const SELECTION_ACTIONS: Readonly<
  Record<ProductOptionsHandler, (card: Card) => Promise<boolean>>
> = {
  onAddToCategory,
  onAddToPantry,
  onUndoAddToPantry: undoWith('addToPantry'),
  onRemovePastPurchases,
  onAddToShoppingList,
  onRemoveFromShoppingList: undoWith('addToShoppingList'),
  onAddPurchasesFromInvoice,
  onRemovePurchases,
  onUndoRemoveFromPantry: undoWith('remove'),
};
