import { change } from '../core/changes/change';
import { defineChange } from '../core/changes/changeKinds';
import { ToastService } from '../core/toast/toastService';
import { ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION } from './catalog/shoppingListChangesCatalog';
import { LIST_CHANGE } from './changes/listChange';

// The back end's message for one product, or for several.
const ALREADY_ON_LIST = /^The products? (is|are) already in your shopping list$/;

/** Recognises the back end's message that the products are on the list already. */
export const isOnListAlready = (message?: string | null): message is string =>
  ALREADY_ON_LIST.test(message ?? '');

/** Puts a product on the list. The new item only shows when the list has been read again. */
const LIST_PRODUCT = defineChange({
  name: 'product for list',
  recordIds: (productId: string) => [`listed product ${productId}`],
  async send(productId, post) {
    const { success, message, itemIds } = await post(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, {
      productIds: [productId],
    });
    const isNew = !isOnListAlready(message);
    return { success: success || !isNew, message, itemId: itemIds[0], isNew };
  },
  refused: () => 'Could not add the product. Please, try again later.',
});

/**
 * Adds a product to the list. Returns its list item and whether that is new, or undefined after a
 * failure. The user sees a message, except for a new item.
 */
export async function addToList(productId: string, alreadyThere?: string) {
  const added = await change(LIST_PRODUCT, productId);
  if (added && !added.isNew) ToastService.showToastInModal(alreadyThere ?? added.message ?? '');
  return added;
}

/**
 * Removes items from the list, and tells the user the result. Returns whether they have been
 * removed.
 */
export async function deleteFromList(itemIds: string[], deleted?: string) {
  const isDeleted = !!(await change(LIST_CHANGE, { kind: 'remove', itemIds }));
  if (isDeleted && deleted) ToastService.showToastInModal(deleted);
  return isDeleted;
}

export const removeFromList = (itemId: string) =>
  deleteFromList([itemId], 'The product was deleted from your shopping list');
