import { useState } from 'react';
import { change, lastSeenTime } from '../core/data/change';
import type { ShoppingListItemNode } from '../shoppingList/catalog/shoppingListCatalog';
import { LIST_CHANGE } from '../shoppingList/changes/listChange';
import { withoutBag } from '../shoppingList/wantedAmount';
import { type ItemForm, toEdit } from './editedItem';

/** Holds the fields with which the user edits an item of the list. */
export function useItemForm(item: ShoppingListItemNode) {
  const [changes, setChanges] = useState<Partial<ItemForm>>({});
  const { quantity } = withoutBag(item);
  const form: ItemForm = {
    title: item.title,
    quantity: quantity ? `${quantity}` : '',
    unit: item.unit?.name ?? null,
    category: item.category?.parent?.name ?? null,
    ...changes,
  };
  const hasName = form.title.trim() !== '';

  function save() {
    // An empty name isn't saved, but all other changes are.
    const { title, ...others } = changes;
    const edit = toEdit(
      title !== undefined && hasName ? { ...others, title: title.trim() } : others,
    );
    if (Object.keys(edit).length === 0) return;
    const made = { kind: 'edit' as const, itemIds: [item.id], edit, seenAt: lastSeenTime() };
    change(LIST_CHANGE, made, { undo: 'The item was updated' });
  }

  return {
    form,
    change: (fields: Partial<ItemForm>) => setChanges(known => ({ ...known, ...fields })),
    save,
    hasName,
    isChanged: Object.keys(changes).length > 0,
  };
}
