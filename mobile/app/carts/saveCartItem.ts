import type { VariablesOf } from '../core/graphql/graphql';
import { sendAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { EDIT_CART_ITEM_MUTATION } from './catalog/cartChangesCatalog';

const PAUSE_AFTER_LAST_PRESS_MS = 2000;

/**
 * Shows a cart item's new quantity at once, and saves it after the last press. A quantity of 0 is
 * saved immediately.
 */
export const saveCartItem = (edit: VariablesOf<typeof EDIT_CART_ITEM_MUTATION>) =>
  sendAtOnce(
    EDIT_CART_ITEM_MUTATION,
    edit,
    changeOfRecords([`ShoppingCartItemNode:${edit.itemId}`], { quantity: edit.quantity }),
    edit.quantity ? PAUSE_AFTER_LAST_PRESS_MS : 0,
  );
