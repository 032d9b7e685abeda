import { client } from '../core/graphql/client';
import { changeOfList } from '../core/graphql/showUnsaved';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { addSlice } from '../core/store/state';
import { expectSuccess } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { painted } from '../platform/painted';
import {
  SHOPPING_LIST_QUERY,
  type ShoppingListItemNode,
  type ShoppingListNode,
} from './catalog/shoppingListCatalog';
import { CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION } from './catalog/shoppingListChangesCatalog';
import { isRefused, mutateInTime, sendUntilAnswered } from './unsentChanges';

// A tick shows at once: until the back end has saved it, it lies in an optimistic layer over the cached list.

const TICKED_LIST_ITEMS = 'TICKED_LIST_ITEMS';
const SETTLED_TICKS = 'SETTLED_TICKS';

/** By item: whether the user last ticked it or took the tick away. */
type Ticks = Readonly<Record<string, boolean>>;

const tickedListItems = (ticks: Ticks) => ({ type: TICKED_LIST_ITEMS, payload: ticks }) as const;
const settledTicks = (ticks: Ticks) => ({ type: SETTLED_TICKS, payload: ticks }) as const;

type State = { unsaved: Ticks };

function listTicks(
  state: State = { unsaved: {} },
  action: ReturnType<typeof tickedListItems | typeof settledTicks>,
): State {
  switch (action.type) {
    case TICKED_LIST_ITEMS:
      return { unsaved: { ...state.unsaved, ...action.payload } };
    case SETTLED_TICKS: {
      const { payload } = action;
      // An item that was ticked again meanwhile still has news for the back end.
      const remaining = Object.entries(state.unsaved).filter(([id, tick]) => payload[id] !== tick);
      return { unsaved: Object.fromEntries(remaining) };
    }
    default:
      return state;
  }
}

const getListTicks = addSlice('listTicks', listTicks, ['unsaved']);
const unsavedTicks = () => getListTicks(appStore.getState()).unsaved;

/** What relies on the ticks that the back end knows is sent under this name: then it leaves after them. */
export const LIST_TICKS = ['ticks of the list'];

type List = ShoppingListNode;

/** The list as if these items were changed so. */
export function withItems(
  list: List,
  changeOf: (item: ShoppingListItemNode) => Partial<ShoppingListItemNode> | undefined,
): List {
  const edges = list.shoppinglistitemSet.edges.map(edge => {
    const change = changeOf(edge.node);
    return change ? { ...edge, node: { ...edge.node, ...change } } : edge;
  });
  return { ...list, shoppinglistitemSet: { ...list.shoppinglistitemSet, edges } };
}

const changeOfTicks = (ticks: Ticks) =>
  changeOfList(SHOPPING_LIST_QUERY, list =>
    withItems(list, ({ id }) => (id in ticks ? { completed: ticks[id] } : undefined)),
  );

let takeOff = () => {};

/** Shows the unsaved ticks over the list. Those that were just `saved` move into the list itself. */
export function showTicks(saved: Ticks = {}) {
  client.cache.batch({
    update: () => {
      changeOfTicks(saved).store();
      takeOff();
      takeOff = changeOfTicks(unsavedTicks()).show();
    },
  });
}

/** Sends either the ticks that were set or those that were taken away. Returns whether the back end has answered. */
async function settle(ticks: Ticks, checked: boolean) {
  const itemIds = Object.keys(ticks).filter(id => ticks[id] === checked);
  if (itemIds.length === 0) return true;
  const settled = Object.fromEntries(itemIds.map(id => [id, checked]));
  try {
    const variables = { itemIds, checked, updateAll: false };
    const data = await mutateInTime(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, variables);
    expectSuccess(data?.checkUncheckShoppingListItems);
    appStore.dispatch(settledTicks(settled));
    showTicks(settled);
  } catch (error) {
    if (!isRefused(error)) return false;
    logError(error);
    appStore.dispatch(settledTicks(settled));
    showTicks();
    ToastService.showToastInModal('Could not toggle your items. Please, try again later.');
  }
  return true;
}

/** Sends the ticks that the back end doesn't know yet. */
export const saveTicks = sendUntilAnswered({
  things: LIST_TICKS,
  isAnyLeft: () => Object.keys(unsavedTicks()).length > 0,
  send: async () => {
    const ticks = unsavedTicks();
    return (await settle(ticks, true)) && (await settle(ticks, false));
  },
  offline: 'No connection. What you check is saved as soon as there is one.',
});

type Item = { node: { id: string; completed: boolean } };

const storeTicks = (items: readonly Item[]) => {
  const isTicked = !items.every(({ node }) => node.completed);
  appStore.dispatch(
    tickedListItems(Object.fromEntries(items.map(({ node }) => [node.id, isTicked]))),
  );
};

/** Ticks the items of one row, or takes the ticks away when all have one. */
export function toggleItems(items: readonly Item[]) {
  storeTicks(items);
  showTicks();
  return saveTicks();
}

/** Like `toggleItems`, but lets the pressed row show its tick first: to render all of a long list takes a while. */
export async function toggleInLongList(items: readonly Item[]) {
  storeTicks(items);
  await painted();
  showTicks();
  await saveTicks();
}
