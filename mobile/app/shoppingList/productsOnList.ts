import { change, newId } from '../core/data/change';
import { knownRecords } from '../core/data/read';
import { ToastService } from '../core/toast/toastService';
import { newListProductGQL } from './catalog/listFields';
import { LIST_CHANGE } from './changes/listChange';
import { isOnListAlready } from './changes/listChangeMessages';
import type { ListChangeOf } from './changes/listChangeTypes';

/** Returns the change that adds products to the list. */
export const additionOfProducts = (productIds: readonly string[]): ListChangeOf<'addProducts'> => ({
  kind: 'addProducts',
  itemIds: productIds.map(newId),
  products: knownRecords(newListProductGQL, productIds),
});

/**
 * Adds a product to the list. Returns its list item and whether that is new, or undefined after a
 * failure. The user sees a message, except for a new item.
 */
export async function addToList(productId: string, alreadyThere?: string) {
  const answer = await change(LIST_CHANGE, additionOfProducts([productId]));
  if (!answer) return undefined;
  const [itemId] = Object.values(answer.savedIds ?? {});
  const isNew = !isOnListAlready(answer.message);
  if (!isNew) ToastService.showToastInModal(alreadyThere ?? answer.message ?? '');
  return { itemId, isNew };
}

/**
 * Removes items from the list, and tells the user the result. Returns whether they have been
 * removed. For an "Undo", `addedAt` is the time of the addition.
 */
export async function deleteFromList(itemIds: string[], deleted?: string, addedAt?: number) {
  const isDeleted = !!(await change(LIST_CHANGE, { kind: 'remove', itemIds }, { madeAt: addedAt }));
  if (isDeleted && deleted) ToastService.showToastInModal(deleted);
  return isDeleted;
}

const DELETED = 'The product was deleted from your shopping list';

export const removeFromList = (itemId: string) => deleteFromList([itemId], DELETED);

/** Takes back an addition that was made at this time. */
export const undoAddition = (itemId: string, addedAt: number) =>
  deleteFromList([itemId], DELETED, addedAt);
