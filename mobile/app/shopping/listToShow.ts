import type { ShoppingListNode } from '../shoppingList/catalog/shoppingListCatalog';
import { countRows } from '../shoppingList/listItems';

/**
 * Returns the visible items of the list, and the number of ticked rows, including hidden ones.
 * Items in `held` stay visible although they are ticked.
 */
export function listToShow(
  list: ShoppingListNode | null | undefined,
  hideChecked: boolean,
  held?: ReadonlySet<string>,
) {
  const onTheList = (list?.shoppinglistitemSet.edges ?? []).filter(({ node }) => node.onTheList);
  const checked = onTheList.filter(({ node }) => node.completed);
  const visible = hideChecked
    ? onTheList.filter(({ node }) => !node.completed || held?.has(node.id))
    : onTheList;
  return {
    // Compares the ids as text, so "100" comes before "99".
    sortedItems: visible.toSorted((one, other) => (one.node.id < other.node.id ? -1 : 1)),
    checkedCount: countRows(checked),
  };
}
