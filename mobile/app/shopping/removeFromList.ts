import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import type { WithDeleteShoppingListItems } from './catalog/withShoppingList';

/** Takes one item off the list and tells the user how that ended; answers whether it is off. */
export async function removeFromList(
  itemId: string,
  { deleteShoppingListItems }: WithDeleteShoppingListItems,
) {
  try {
    const { data } = await deleteShoppingListItems({ itemIds: [itemId] });
    const isDeleted = data?.deleteShoppingListItems.success ?? false;
    ToastService.showToastInModal(
      isDeleted
        ? 'The product was deleted from your shopping list'
        : 'Could not delete the product. Please, try again later.',
    );
    return isDeleted;
  } catch (error) {
    showFailure(error);
    return false;
  }
}
