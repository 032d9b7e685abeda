import { useMemo } from 'react';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { openSheet } from '../../core/sheets';
import { removeItems } from '../../shoppingList/listActions';
import type { ListEntry } from '../listSections';
import { ChooseEditShoppingListItemsModal } from './ChooseEditShoppingListItemsModal';
import { EditShoppingListItemModal } from './EditShoppingListItemModal';
import type { EntryActions } from './ShoppingListItem';

/** Returns the actions for the rows of the list. They stay the same at every render. */
export function useEntryActions() {
  const onMore = useLatestCallback((ingredient: ListEntry) =>
    openSheet(<ChooseEditShoppingListItemsModal ingredient={ingredient} />),
  );
  const onEdit = useLatestCallback(({ items: [item] }: ListEntry) =>
    openSheet(<EditShoppingListItemModal item={item} />),
  );
  return useMemo(
    (): EntryActions => ({
      onMore,
      onEdit,
      onDelete: ({ items: [{ node }] }) =>
        removeItems([node.id], `${node.title} was deleted from your shopping list`),
    }),
    [onMore, onEdit],
  );
}
