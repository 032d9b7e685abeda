import { ANSWERS } from 'backend/schema/answers';
import { track } from '../../core/analytics/track';
import type { Answer } from '../../core/data/change';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import type { Kind, ListChange, ListChangeOf } from './listChangeTypes';

const ON_LIST = [ANSWERS.ingredientListed, ANSWERS.productListed, ANSWERS.productsListed];
const IN_PANTRY = [ANSWERS.productInPantry, ANSWERS.productsInPantry];

export const isOnListAlready = (message?: string | null): message is string =>
  ON_LIST.includes(message ?? '');

/** Whether another member has moved the items already. */
export const isInPantryAlready = (message?: string | null) => IN_PANTRY.includes(message ?? '');

const REFUSED: Record<Kind, (change: never) => string> = {
  tick: () => 'Could not toggle your items. Please, try again later.',
  add: ({ name }: ListChangeOf<'add'>) => `${capitalize(name)} could not be added`,
  addProducts: ({ itemIds }: ListChangeOf<'addProducts'>) =>
    `Could not add the product${itemIds.length === 1 ? '' : 's'}. Please, try again later.`,
  edit: () => 'Could not update the item. Please, try again later.',
  remove: ({ itemIds }: ListChangeOf<'remove'>) =>
    `Could not delete the ${itemIds.length === 1 ? 'product' : 'items'}. Please, try again later.`,
  put: () => 'Could not toggle your items. Please, try again later.',
  removeRecipe: () => 'Could not remove the recipe from your shopping list',
  buy: () => 'Could not add the items to your pantry. Please, try again later.',
  endTrip: () => 'Could not remove the items from your list. Please, try again later.',
};

export const refusedText = (change: ListChange) => REFUSED[change.kind](change as never);

export function notifySaved(change: ListChange, { message }: Answer) {
  if (change.kind === 'edit') {
    const { title, quantity, unit, category } = change.edit;
    track('EDITED_SL_ITEM', {
      title_changed: title !== undefined,
      quantity_changed: quantity !== undefined,
      unit_changed: unit !== undefined,
      category_changed: category !== undefined,
    });
  }
  const isTripEnd = change.kind === 'buy' || change.kind === 'endTrip';
  // Some items have stayed on the list.
  if (isTripEnd && message && !isInPantryAlready(message)) ToastService.showToastInModal(message);
  if (change.kind !== 'add') return;
  if (message === ANSWERS.ingredientListed) return ToastService.showToast(message);
  const { cameFrom = 'searchIngredients' } = change;
  track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'ingredient', came_from: cameFrom });
}
