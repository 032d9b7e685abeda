import {
  type Answer,
  answerOrWait,
  change,
  changeOrWait,
  createdBy,
  isSaved,
} from '../core/data/change';
import { serverTime } from '../core/data/connection';
import { ToastService } from '../core/toast/toastService';
import { LIST_CHANGE } from './changes/listChange';
import type { ListChangeOf } from './changes/listChangeTypes';

/**
 * Removes items from the list, and tells the user the result. Returns whether they have been
 * removed. For an "Undo", `addedAt` is the time of the addition.
 */
export async function deleteFromList(
  itemIds: readonly string[],
  deleted?: string,
  addedAt?: number,
) {
  const remove = (ids: readonly string[]) =>
    changeOrWait(LIST_CHANGE, { kind: 'remove', itemIds: ids }, { madeAt: addedAt });
  // A new item may turn out to be on the list already. Then only its own removal is given up.
  const removals = itemIds.every(isSaved) ? [itemIds] : itemIds.map(id => [id]);
  const answers = itemIds.length > 0 ? await Promise.all(removals.map(remove)) : [];
  const isDeleted = answers.every(Boolean);
  if (isDeleted && deleted) ToastService.showToastInModal(deleted);
  return isDeleted;
}

/**
 * Adds something to the list. Resolves to the answer, or to "waits" without a connection.
 * `takeBack` removes exactly what was added, also before that is saved.
 */
export async function addWithUndo(addition: ListChangeOf<'add'> | ListChangeOf<'addProducts'>) {
  const addedAt = serverTime();
  const saving = change(LIST_CHANGE, addition);
  const created = createdBy(saving, addition.itemIds);
  const answer: Answer | 'waits' | undefined = await answerOrWait(saving);
  const takeBack = (deleted?: string) => deleteFromList(created(), deleted, addedAt);
  return { answer, takeBack };
}
