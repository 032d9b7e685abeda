import { useDispatch } from 'react-redux';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { openOptionsModal } from '../../core/actions/modalActions';
import type { ShoppingListRecipeEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { useDeleteShoppingListItems } from '../../shoppingList/catalog/withShoppingListChanges';
import { DELETING_PRODUCT, deleteFromList } from '../../shoppingList/changeList';
import type { ListEntry } from '../listSections';
import ChooseEditShoppingListItemsModal from './ChooseEditShoppingListItemsModal';
import EditShoppingListItemModal from './EditShoppingListItemModal';

/** What can be done with one row of the list. */
export function useEntryActions(shoppingListRecipes: readonly ShoppingListRecipeEdge[] = []) {
  const dispatch = useDispatch();
  const changes = useDeleteShoppingListItems();
  return {
    onMore: useLatestCallback((ingredient: ListEntry) => {
      const sheet = { ingredient, shoppingListRecipes };
      dispatch(openOptionsModal({ content: <ChooseEditShoppingListItemsModal {...sheet} /> }));
    }),
    onEdit: useLatestCallback(({ items: [item] }: ListEntry) => {
      const sheet = { item, shoppingListRecipes };
      dispatch(openOptionsModal({ content: <EditShoppingListItemModal {...sheet} /> }));
    }),
    onDelete: useLatestCallback(({ items: [{ node }] }: ListEntry) => {
      const deleted = `${node.title} was deleted from your shopping list`;
      deleteFromList([node.id], { ...DELETING_PRODUCT, deleted }, changes);
    }),
  };
}
