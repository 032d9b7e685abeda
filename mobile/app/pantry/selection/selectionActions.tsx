import { track } from '../../core/analytics/track';
import { request } from '../../core/graphql/send';
import { openSheetAbove } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { isOnListAlready } from '../../shoppingList/productsOnList';
import {
  CREATE_PURCHASES_MUTATION,
  DELETE_PURCHASE_MUTATION,
} from '../catalog/purchaseChangesCatalog';
import { SelectPurchaseCategoriesModal } from '../components/SelectPurchaseCategoriesModal';
import type { ProductOptionsHandler } from './productOptionsButtons';
import { onRemovePurchases } from './removeSelection';
import {
  attempt,
  type Card,
  isLarge,
  showConfirmAlert,
  trackProducts,
  updatePurchases,
} from './selectionCard';

async function deletePurchases({ options }: Card, purchaseList: string[], message: string) {
  await request(DELETE_PURCHASE_MUTATION, { purchaseList });
  trackProducts('PURCHASE_REMOVED', options);
  ToastService.showToast(message);
  return true;
}

async function onAddToCategory({ options }: Card) {
  openSheetAbove(<SelectPurchaseCategoriesModal manyPurchases={options.selectedProducts} />);
  options.customSideEffect?.();
  return false;
}

async function onAddToPantry(card: Card) {
  const { options, undos } = card;
  const { ids, purchaseIds, cameFrom } = options;
  const answer = await request(CREATE_PURCHASES_MUTATION, { productIds: ids });
  const { added, message, purchaseIds: createdIds = [] } = answer ?? {};
  if (!added) {
    ToastService.showToast(message ?? 'Could not add the products. Please, try again later.');
    card.onClose();
    return false;
  }
  trackProducts('PURCHASE_ADDED', options);
  undos.addToPantry = () =>
    attempt(async () => {
      card.selectItems(ids, cameFrom === 'Past purchases' ? purchaseIds : createdIds);
      await deletePurchases(card, createdIds, 'The purchases were removed from your pantry');
      return true;
    });
  ToastService.showToastWithAction(message ?? '', 'Undo', undos.addToPantry);
  card.onClose();
  return true;
}

async function onRemovePastPurchases(card: Card) {
  const { purchaseIds } = card.options;
  await deletePurchases(card, purchaseIds, 'The purchases were removed from your history');
  card.onClose();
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

  const answer = await request(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, { productIds: ids });
  const { success, message, itemIds = [] } = answer ?? {};
  if (isOnListAlready(message)) {
    ToastService.showToast(message);
    card.onClose();
    return false;
  }
  if (!success) {
    ToastService.showToast('Could not add the products. Please, try again later.');
    return false;
  }
  undos.addToShoppingList = () =>
    attempt(async () => {
      card.selectItems(ids, purchaseIds);
      const deletion = await request(DELETE_SHOPPING_LIST_ITEMS_MUTATION, { itemIds });
      const isDeleted = deletion?.success ?? false;
      ToastService.showToast(
        isDeleted
          ? 'The products were deleted from your shopping list'
          : 'Could not delete the products. Please, try again later.',
      );
      return isDeleted;
    });
  ToastService.showToastWithAction(
    'The products were added to your shopping list',
    'Undo',
    undos.addToShoppingList,
  );
  card.onClose();
  track('ADDED_TO_SHOPPING_LIST', {
    count: ids.length,
    type: 'product',
    came_from: cameFrom ?? ' ',
  });
  return true;
}

async function onAddPurchasesFromInvoice(card: Card) {
  const { options } = card;
  if (!(await updatePurchases(card, 'IN_STOCK'))) return false;
  trackProducts('PURCHASE_ADDED', options);
  ToastService.showToast(
    options.purchaseIds.length === 1
      ? 'The purchase was added to your pantry'
      : 'The purchases were added to your pantry',
  );
  card.onClose();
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
