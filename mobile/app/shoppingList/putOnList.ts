import { client } from '../core/graphql/client';
import { showUnsaved } from '../core/graphql/showUnsaved';
import { saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { TOGGLE_ON_THE_LIST_MUTATION } from './catalog/shoppingListChangesCatalog';

const cacheId = (itemId: string) => `ShoppingListItemNode:${itemId}`;

type Wish = {
  itemIds: string[];
  onTheList: boolean;
  /** What the user is told when the back end doesn't do it. */
  refused: string;
};

/** Puts what a recipe needs on the list, or leaves it out: shown at once, and taken back if refused. */
export async function putOnList({ itemIds, onTheList, refused }: Wish) {
  const change = { onTheList, deleted: false, completed: false };
  const takeOff = showUnsaved(itemIds.map(cacheId), change);
  try {
    const { data } = await saveInOrder(
      itemIds.map(id => `list item ${id}`),
      () =>
        client.mutate({
          mutation: TOGGLE_ON_THE_LIST_MUTATION,
          variables: { itemIds, onTheList },
        }),
    );
    if (data?.updateShoppingListItems.success) {
      const fields = Object.fromEntries(
        Object.entries(change).map(([name, value]) => [name, () => value]),
      );
      for (const id of itemIds) client.cache.modify({ id: cacheId(id), fields, broadcast: false });
    } else {
      ToastService.showToastInModal(refused);
    }
  } catch (error) {
    showFailure(error);
  }
  takeOff();
}
