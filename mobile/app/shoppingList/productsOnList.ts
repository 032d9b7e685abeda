import { newId } from '../core/data/change';
import { knownRecords } from '../core/data/read';
import { ToastService } from '../core/toast/toastService';
import { rememberProduct, type ShownProduct } from '../products/rememberProduct';
import { addWithUndo, deleteFromList } from './additions';
import { newListProductGQL } from './catalog/listFields';
import { isOnListAlready } from './changes/listChangeMessages';
import { itemOfProduct } from './foodOnList';

/**
 * Adds products to the list. Returns whether any of them is new there, whether that waits for a
 * connection, and the function for an "Undo"; or undefined after a failure. The user sees a message,
 * except for new items.
 */
export async function addToList(added: readonly ShownProduct[], alreadyThere?: string) {
  added.forEach(rememberProduct);
  const productIds = added.map(({ id }) => id);
  const products = knownRecords(newListProductGQL, productIds);
  const { answer, takeBack } = await addWithUndo({
    kind: 'addProducts',
    itemIds: productIds.map(newId),
    products,
    shown: products.map(itemOfProduct),
  });
  if (!answer) return undefined;
  const isWaiting = answer === 'waits';
  const isNew = isWaiting || !isOnListAlready(answer.message);
  if (!isNew) ToastService.showToastInModal(alreadyThere ?? answer.message ?? '');
  return { isNew, isWaiting, takeBack };
}

export const DELETED = 'The product was deleted from your shopping list';

export const removeFromList = (itemId: string) => deleteFromList([itemId], DELETED);
