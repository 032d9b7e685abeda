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
 * Puts a product on the list. Returns its item there and whether it is new, or nothing if it could not
 * be added. Tells the user about every outcome except a new item.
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

type Words = { deleted?: string; refused: string };

/** Takes items off the list and tells the user the outcome. Returns whether they are off the list. */
export async function deleteFromList(
  itemIds: string[],
  { deleted, refused }: Words,
  { deleteShoppingListItems }: WithDeleteShoppingListItems,
) {
  try {
    const { data } = await deleteShoppingListItems({ itemIds });
    const isDeleted = data?.deleteShoppingListItems.success ?? false;
    const outcome = isDeleted ? deleted : refused;
    if (outcome) ToastService.showToastInModal(outcome);
    return isDeleted;
  } catch (error) {
    showFailure(error);
    return false;
  }
}

export const DELETING_PRODUCT = {
  deleted: 'The product was deleted from your shopping list',
  refused: 'Could not delete the product. Please, try again later.',
};

export const removeFromList = (itemId: string, changes: WithDeleteShoppingListItems) =>
  deleteFromList([itemId], DELETING_PRODUCT, changes);

/** The back end's answer for an ingredient, and for a text, that the list holds already. */
export const INGREDIENT_ON_LIST = 'The ingredient is already in your list';
