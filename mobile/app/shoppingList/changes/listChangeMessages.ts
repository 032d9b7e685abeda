import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import { INGREDIENT_ON_LIST } from '../productsOnList';
import type { Kind, ListChange, WishOf } from './listChanges';

const RETRY_OFFERED_MS = 15_000;

const REFUSED: Record<Kind, (change: never) => string> = {
  tick: () => 'Could not toggle your items. Please, try again later.',
  add: ({ name }: WishOf<'add'>) => `${capitalize(name)} could not be added`,
  edit: () => 'Could not update the item. Please, try again later.',
  remove: ({ itemIds }: WishOf<'remove'>) =>
    `Could not delete the ${itemIds.length === 1 ? 'product' : 'items'}. Please, try again later.`,
  put: () => 'Could not toggle your items. Please, try again later.',
  removeRecipe: () => 'Could not remove the recipe from your shopping list',
};

/** `tryAgain` makes the change once more. */
export function tellRefused(change: ListChange, reason: string, tryAgain: () => void) {
  logError(`A change of the list was refused: ${change.kind}`);
  const text = reason || REFUSED[change.kind](change as never);
  if (change.kind !== 'add') return ToastService.showToastInModal(text);
  // The text field has been cleared, so the toast offers to add the item again.
  ToastService.showToastWithAction(text, 'Try again', tryAgain, undefined, RETRY_OFFERED_MS);
}

export function tellSaved(change: ListChange, message?: string | null) {
  if (change.kind === 'edit') {
    const { title, quantity, unit, category } = change.edit;
    track('EDITED_SL_ITEM', {
      title_changed: title !== undefined,
      quantity_changed: quantity !== undefined,
      unit_changed: unit !== undefined,
      category_changed: category !== undefined,
    });
  }
  if (change.kind !== 'add') return;
  if (message === INGREDIENT_ON_LIST) return ToastService.showToast(message);
  track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'ingredient', came_from: 'searchIngredients' });
}
