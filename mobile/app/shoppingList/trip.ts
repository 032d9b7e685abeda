import { changeOrWait, lastSeenTime, newId } from '../core/data/change';
import { client } from '../core/data/client';
import { serverTime } from '../core/data/connection';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { ToastService } from '../core/toast/toastService';
import { SHOPPING_LIST_QUERY, type ShoppingListNode } from './catalog/shoppingListCatalog';
import { COMPLETE_SHOPPING_TRIP_MUTATION } from './catalog/shoppingListChangesCatalog';
import { pantry } from './changes/boughtPurchases';
import { LIST_CHANGE } from './changes/listChange';
import type { ListChange } from './changes/listChangeTypes';
import { countRows } from './listItems';
import { getShoppingState, setCheckedOutSlItemIds } from './shoppingState';

// At the end of a shopping trip the bought items leave the list. They are added to the pantry from
// the list itself, from a receipt or from the store's order. The device says which items these are,
// because in a shop there may be no connection, and housemates may go on ticking.

export const getItemsOnList = (list?: ShoppingListNode | null) =>
  (list?.shoppinglistitemSet.edges ?? []).filter(({ node }) => node.onTheList);

/** Returns the items that were sent to a retailer with a cart, or else the ticked ones. */
function getBought() {
  const { checkedOutSlItemIds } = getShoppingState(appStore.getState());
  const skipTrip = !!checkedOutSlItemIds?.length;
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY }, true)?.shoppingList;
  const items = getItemsOnList(list).filter(({ node }) =>
    skipTrip ? checkedOutSlItemIds.includes(node.id) : node.completed,
  );
  const seen = { itemIds: items.map(({ node }) => node.id), seenAt: lastSeenTime() };
  return { items, seen, skipTrip };
}

/**
 * Resolves to whether the trip has ended, or will without the user. If not, they have been told.
 */
async function endTrip(change: ListChange) {
  // Without ids, the back end would take what others have ticked.
  if (change.itemIds.length > 0 && !(await changeOrWait(LIST_CHANGE, change))) return false;
  appStore.dispatch(setCheckedOutSlItemIds({}));
  return true;
}

/**
 * Moves what was bought from the list into the pantry. Resolves to the number of its rows, or to
 * undefined if nothing was moved: the user has been told why.
 */
export async function importFromList(storeId?: string) {
  const { items, seen, skipTrip } = getBought();
  // Two recipes that need eggs are one row on the list, and one thing that was bought.
  const count = countRows(items);
  const purchases = pantry.purchasesOf(items.map(({ node }) => node));
  const receipt = { id: newId(), movedAt: new Date(serverTime()).toISOString() };
  const hasEnded = await endTrip({ kind: 'buy', ...seen, storeId, skipTrip, purchases, receipt });
  if (!hasEnded) return undefined;
  if (count > 0) return count;
  // While the user was asked where they had shopped, a housemate has moved everything.
  ToastService.showToastInModal('These items are no longer on your list');
  return undefined;
}

export const importedText = (count: number) =>
  `${count} ${count === 1 ? 'item was' : 'items were'} added to your Pantry`;

/**
 * Only removes what was bought from the list, because the purchases come from a receipt or from the
 * store.
 */
export const completeTrip = (storeId?: string) =>
  endTrip({ kind: 'endTrip', ...getBought().seen, storeId });

/**
 * Called when the household hasn't been shopping. It isn't asked again until something else is
 * ticked.
 */
export async function declineTrip() {
  try {
    await request(COMPLETE_SHOPPING_TRIP_MUTATION, { confirmed: false });
  } catch (error) {
    // No message is needed: the user will be asked the same question again.
    logError(error);
  }
}
