import { isSaved } from '../core/changes/newIds';
import { sendChanges } from '../core/changes/sendChanges';
import { client } from '../core/graphql/client';
import { request } from '../core/graphql/send';
import { changeOfList } from '../core/graphql/shownChange';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { expectSuccess } from '../core/toast/failures';
import { SHOPPING_LIST_QUERY, type ShoppingListNode } from './catalog/shoppingListCatalog';
import {
  COMPLETE_SHOPPING_TRIP_MUTATION,
  CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION,
} from './catalog/shoppingListChangesCatalog';
import { changedList } from './changes/changedList';
import { groupSlItems } from './listItems';
import { getShoppingState, setCheckedOutSlItemIds } from './shoppingState';

// At the end of a shopping trip the bought items leave the list. They are added to the pantry from
// the list itself, from a receipt or from the store's order. The back end uses the ticks that it
// has stored, so this device saves all its changes first.

const IN_PANTRY_ALREADY = /already in your pantry/;

export const getItemsOnList = (list?: ShoppingListNode | null) =>
  (list?.shoppinglistitemSet.edges ?? []).filter(({ node }) => node.onTheList);

/** Returns the items that were sent to a retailer with a cart, or else the ticked ones. */
function getBought() {
  const { checkedOutSlItemIds } = getShoppingState(appStore.getState());
  if (checkedOutSlItemIds?.length) return { slItemIds: [...checkedOutSlItemIds], skipTrip: true };
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY }, true)?.shoppingList;
  const ticked = getItemsOnList(list).filter(({ node }) => node.completed && isSaved(node.id));
  return { slItemIds: ticked.map(({ node }) => node.id), skipTrip: false };
}

/** Two recipes that need eggs are one row on the list, and one thing that was bought. */
function countRows(itemIds: readonly string[]) {
  const list = client.readQuery({ query: SHOPPING_LIST_QUERY }, true)?.shoppingList;
  const items = getItemsOnList(list).filter(({ node }) => itemIds.includes(node.id));
  return groupSlItems(items).ingredients.size;
}

/** Hides the bought items without waiting until the list has been read again. */
function endTrip(itemIds: readonly string[]) {
  appStore.dispatch(setCheckedOutSlItemIds({}));
  changeOfList(SHOPPING_LIST_QUERY, list =>
    changedList(list, [{ kind: 'put', itemIds, isWanted: false }]),
  ).store();
}

/** Moves what was bought from the list into the pantry. Returns the number of its rows. */
export async function importFromList(storeId?: string) {
  await sendChanges();
  const { slItemIds, skipTrip } = getBought();
  const purchases = { storeId, slItemIds, skipTrip };
  const outcome = await request(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION, purchases);
  // Another member has moved the items already.
  if (!IN_PANTRY_ALREADY.test(outcome?.message ?? '')) expectSuccess(outcome);
  const count = countRows(slItemIds);
  endTrip(slItemIds);
  return count;
}

export const tellImported = (count: number) =>
  `${count} ${count === 1 ? 'item was' : 'items were'} added to your Pantry`;

/**
 * Only removes what was bought from the list, because the purchases come from a receipt or from the
 * store.
 */
export async function completeTrip(storeId?: string) {
  await sendChanges();
  const { slItemIds } = getBought();
  const trip = { storeId, slItemIds, confirmed: true };
  const outcome = await request(COMPLETE_SHOPPING_TRIP_MUTATION, trip);
  expectSuccess(outcome);
  endTrip(slItemIds);
}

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
