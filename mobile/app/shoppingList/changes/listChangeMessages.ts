import { track } from '../../core/analytics/track';
import type { Answer } from '../../core/changes/changeKinds';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import type { Kind, ListChange, ListChangeOf } from './listChange';

/** The back end's message for a food or a text that is on the list already. */
export const INGREDIENT_ON_LIST = 'The ingredient is already in your list';
const PRODUCTS_ON_LIST = /^The products? (is|are) already in your shopping list$/;

/** Recognises the back end's messages that something is on the list already. */
export const isOnListAlready = (message?: string | null): message is string =>
  message === INGREDIENT_ON_LIST || PRODUCTS_ON_LIST.test(message ?? '');

/** Recognises the back end's message that another member has moved the items already. */
export const isInPantryAlready = (message?: string | null) =>
  /already in your pantry/.test(message ?? '');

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

export function tellSaved(change: ListChange, { message }: Answer) {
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
  if (message === INGREDIENT_ON_LIST) return ToastService.showToast(message);
  const { cameFrom = 'searchIngredients' } = change;
  track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'ingredient', came_from: cameFrom });
}
