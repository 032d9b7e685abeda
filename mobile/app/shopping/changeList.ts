import { logError } from '../core/logging/log';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import type {
  WithAddProductsToShoppingList,
  WithDeleteShoppingListItems,
} from './catalog/withShoppingListChanges';

// The answer for one product, and for several.
const ALREADY_ON_LIST = /^The products? (is|are) already in your shopping list$/;

/** Tells from the back end's message that nothing was added because nothing was missing. */
export const isOnListAlready = (message?: string | null): message is string =>
  ALREADY_ON_LIST.test(message ?? '');

/**
 * Puts a product on the list. Answers its item there and whether it is new; without an answer it was
 * not added. The user has been told of all but a new item.
 */
export async function addToList(
  productId: string,
  { addProductsToShoppingList }: WithAddProductsToShoppingList,
  alreadyThere?: string,
) {
  try {
    const { data } = await addProductsToShoppingList({ productIds: [productId] });
    const { success, message, itemIds = [] } = data?.addProductsToShoppingList ?? {};
    const [itemId] = itemIds;
    if (isOnListAlready(message)) {
      ToastService.showToastInModal(alreadyThere ?? message);
      return { itemId, isNew: false };
    }
    if (success) return { itemId, isNew: true };
    logError(`Product ${productId} was not added to the shopping list: ${message}`);
    ToastService.showToastInModal('Could not add the product. Please, try again later.');
  } catch (error) {
    showFailure(error);
  }
}

/** Takes one item off the list and tells the user how that ended; answers whether it is off. */
export async function removeFromList(
  itemId: string,
  { deleteShoppingListItems }: WithDeleteShoppingListItems,
) {
  try {
    const { data } = await deleteShoppingListItems({ itemIds: [itemId] });
    const isDeleted = data?.deleteShoppingListItems.success ?? false;
    ToastService.showToastInModal(
      isDeleted
        ? 'The product was deleted from your shopping list'
        : 'Could not delete the product. Please, try again later.',
    );
    return isDeleted;
  } catch (error) {
    showFailure(error);
    return false;
  }
}
