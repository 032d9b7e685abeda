import { sendAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { TOGGLE_ON_THE_LIST_MUTATION } from './catalog/shoppingListChangesCatalog';

/** Puts what a recipe needs on the list, or leaves it out. */
export const putOnList = (itemIds: string[], onTheList: boolean) =>
  sendAtOnce(
    TOGGLE_ON_THE_LIST_MUTATION,
    { itemIds, onTheList },
    changeOfRecords(
      itemIds.map(id => `ShoppingListItemNode:${id}`),
      { onTheList, deleted: false, completed: false },
    ),
  );
