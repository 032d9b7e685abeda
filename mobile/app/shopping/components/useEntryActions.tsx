import { useLatestCallback } from '../../components/common/useLatestCallback';
import { openSheet } from '../../core/sheets';
import type { ShoppingListRecipeEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { removeItems } from '../../shoppingList/saveListChanges';
import type { ListEntry } from '../listSections';
import ChooseEditShoppingListItemsModal from './ChooseEditShoppingListItemsModal';
import EditShoppingListItemModal from './EditShoppingListItemModal';

/** Returns the actions for a row of the list. */
export function useEntryActions(shoppingListRecipes: readonly ShoppingListRecipeEdge[] = []) {
  return {
    onMore: useLatestCallback((ingredient: ListEntry) =>
      openSheet(<ChooseEditShoppingListItemsModal {...{ ingredient, shoppingListRecipes }} />),
    ),
    onEdit: useLatestCallback(({ items: [item] }: ListEntry) =>
      openSheet(<EditShoppingListItemModal {...{ item, shoppingListRecipes }} />),
    ),
    onDelete: useLatestCallback(({ items: [{ node }] }: ListEntry) =>
      removeItems([node.id], `${node.title} was deleted from your shopping list`),
    ),
  };
}
