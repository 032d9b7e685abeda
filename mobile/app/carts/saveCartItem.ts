import type { VariablesOf } from '../core/graphql/graphql';
import { request } from '../core/graphql/send';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { saveAfterPause } from '../core/session/savesInOrder';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { EDIT_CART_ITEM_MUTATION } from './catalog/cartChangesCatalog';

const PAUSE_AFTER_LAST_PRESS_MS = 2000;

/** The key by which changes of one cart item are sent in order. */
export const lineOfCart = (itemId: string) => [`cart item ${itemId}`];

/**
 * Shows a cart item's new quantity at once, and saves it after the last press. A quantity of 0 is
 * saved immediately.
 */
export async function saveCartItem(edit: VariablesOf<typeof EDIT_CART_ITEM_MUTATION>) {
  const { itemId, quantity } = edit;
  const saving = saveAfterPause(
    lineOfCart(itemId),
    async () => {
      expectSuccess(await request(EDIT_CART_ITEM_MUTATION, edit));
      return true;
    },
    quantity ? PAUSE_AFTER_LAST_PRESS_MS : 0,
  );
  const change = changeOfRecords([`ShoppingCartItemNode:${itemId}`], { quantity });
  const takeOff = change.show();
  try {
    if (await saving) change.store();
  } catch (error) {
    showFailure(error);
  }
  takeOff();
}
