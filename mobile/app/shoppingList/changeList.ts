import { request } from '../core/graphql/send';
import { logError } from '../core/logging/log';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
} from './catalog/shoppingListChangesCatalog';

// The answer for one product, and for several.
const ALREADY_ON_LIST = /^The products? (is|are) already in your shopping list$/;

/** Tells from the back end's message that nothing was added because nothing was missing. */
export const isOnListAlready = (message?: string | null): message is string =>
  ALREADY_ON_LIST.test(message ?? '');

/**
 * Puts a product on the list. Returns its item there and whether it is new, or nothing if it could not
 * be added. Tells the user about every outcome except a new item.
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

/** Takes items off the list and tells the user the outcome. Returns whether they are off the list. */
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

/** The back end's answer for an ingredient, and for a text, that the list holds already. */
export const INGREDIENT_ON_LIST = 'The ingredient is already in your list';
