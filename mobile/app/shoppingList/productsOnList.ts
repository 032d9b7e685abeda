import { request } from '../core/graphql/send';
import { logError } from '../core/logging/log';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
} from './catalog/shoppingListChangesCatalog';

// The back end's message for one product, or for several.
const ALREADY_ON_LIST = /^The products? (is|are) already in your shopping list$/;

/** Recognises the back end's message that the products are on the list already. */
export const isOnListAlready = (message?: string | null): message is string =>
  ALREADY_ON_LIST.test(message ?? '');

/** The back end's message for a food or a text that is on the list already. */
export const INGREDIENT_ON_LIST = 'The ingredient is already in your list';

/**
 * Adds a product to the list. Returns its list item and whether that is new, or undefined after a
 * failure. The user sees a message, except for a new item.
 */
export async function addToList(productId: string, alreadyThere?: string) {
  try {
    const answer = await request(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, {
      productIds: [productId],
    });
    const { success, message, itemIds = [] } = answer ?? {};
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

/**
 * Removes items from the list, and tells the user the result. Returns whether they have been
 * removed.
 */
export async function deleteFromList(itemIds: string[], { deleted, refused }: Words) {
  try {
    const answer = await request(DELETE_SHOPPING_LIST_ITEMS_MUTATION, { itemIds });
    const isDeleted = answer?.success ?? false;
    const outcome = isDeleted ? deleted : refused;
    if (outcome) ToastService.showToastInModal(outcome);
    return isDeleted;
  } catch (error) {
    showFailure(error);
    return false;
  }
}

export const removeFromList = (itemId: string) =>
  deleteFromList([itemId], {
    deleted: 'The product was deleted from your shopping list',
    refused: 'Could not delete the product. Please, try again later.',
  });
