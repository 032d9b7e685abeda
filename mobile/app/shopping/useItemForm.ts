import { useState } from 'react';
import { track } from '../core/analytics/track';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import type { ShoppingListItemNode } from '../shoppingList/catalog/shoppingListCatalog';
import { useEditItems } from '../shoppingList/catalog/withShoppingListChanges';
import { type ItemForm, toChanges } from './editedItem';

/** What can be changed about an item of the list. */
export function useItemForm(item: ShoppingListItemNode) {
  const { updateShoppingListItems } = useEditItems();
  const [changes, setChanges] = useState<Partial<ItemForm>>({});
  const form: ItemForm = {
    title: item.title,
    quantity: item.quantity ? `${item.quantity}` : '',
    unit: item.unit?.name ?? null,
    category: item.category?.parent?.name ?? null,
    ...changes,
  };

  /** Tells the user the outcome. Returns whether the changes are saved. */
  async function save() {
    try {
      const { data } = await updateShoppingListItems({ itemIds: [item.id], ...toChanges(changes) });
      const { success, message } = data?.updateShoppingListItems ?? {};
      if (!success) {
        const reason = message || 'Could not update the item. Please, try again later.';
        ToastService.showToastInModal(reason);
        return false;
      }
      ToastService.showToastInModal('The item was updated');
      track('EDITED_SL_ITEM', {
        title_changed: changes.title !== undefined,
        quantity_changed: changes.quantity !== undefined,
        unit_changed: changes.unit !== undefined,
        category_changed: changes.category !== undefined,
      });
      return true;
    } catch (error) {
      showFailure(error);
      return false;
    }
  }

  return {
    form,
    change: (change: Partial<ItemForm>) => setChanges(known => ({ ...known, ...change })),
    save,
    isEdited: Object.keys(changes).length > 0,
    hasName: form.title.trim() !== '',
  };
}
