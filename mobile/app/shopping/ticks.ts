import { CombinedGraphQLErrors } from '@apollo/client';
import { client } from '../core/graphql/client';
import { graphql } from '../core/graphql/graphql';
import { logError } from '../core/logging/log';
import { saveAfterPause } from '../core/session/savesInOrder';
import { appStore } from '../core/store/appStore';
import { addSlice } from '../core/store/state';
import { expectSuccess, Refusal } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION } from './catalog/shoppingListChangesCatalog';

// In a shop the connection comes and goes. A tick is stored on the device first and shown above
// what the back end knows, until the back end has it.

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

/** Whoever lets the back end go by its own ticks sends them in order under this name. */
export const LIST_TICKS = ['ticks of the list'];

const RETRY_MS = 3000;
const LONGEST_REQUEST_MS = 10_000;

const TICK = graphql(`
  fragment tick on ShoppingListItemNode {
    __typename
    completed
  }
`);

const cacheId = (itemId: string) => `ShoppingListItemNode:${itemId}`;

let layersShown = 0;

/** Draws the unsaved ticks over the known list, after `saved` has become a part of it. */
export function showTicks(saved: Ticks = {}) {
  const { cache } = client;
  const shown = `unsaved ticks ${layersShown}`;
  layersShown += 1;
  for (const [id, completed] of Object.entries(saved)) {
    cache.modify({ id: cacheId(id), fields: { completed: () => completed }, broadcast: false });
  }
  cache.batch({
    optimistic: `unsaved ticks ${layersShown}`,
    removeOptimistic: shown,
    update: layer => {
      for (const [id, completed] of Object.entries(unsavedTicks())) {
        const data = { __typename: 'ShoppingListItemNode', completed } as const;
        layer.writeFragment({ id: cacheId(id), fragment: TICK, data });
      }
    },
  });
}

async function send(itemIds: string[], checked: boolean) {
  const request = new AbortController();
  // Where the signal is gone, a request can hang for minutes.
  const timer = setTimeout(() => request.abort(), LONGEST_REQUEST_MS);
  try {
    const { data } = await client.mutate({
      mutation: CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
      variables: { itemIds, checked, updateAll: false },
      context: { fetchOptions: { signal: request.signal } },
    });
    expectSuccess(data?.checkUncheckShoppingListItems);
  } finally {
    clearTimeout(timer);
  }
}

const isRefused = (error: unknown) => error instanceof Refusal || CombinedGraphQLErrors.is(error);

let isOffline = false;

/** Sends the ticks that are `checked` (or those that are not). Returns whether the back end has accepted or refused them. */
async function settle(ticks: Ticks, checked: boolean) {
  const itemIds = Object.keys(ticks).filter(id => ticks[id] === checked);
  if (itemIds.length === 0) return true;
  const settled = Object.fromEntries(itemIds.map(id => [id, checked]));
  try {
    await send(itemIds, checked);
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

async function sendTicks() {
  const ticks = unsavedTicks();
  const isSettled = (await settle(ticks, true)) && (await settle(ticks, false));
  if (!isSettled && !isOffline) {
    ToastService.showToastInModal(
      'No connection. What you check is saved as soon as there is one.',
    );
  }
  isOffline = !isSettled;
  if (isOffline) saveTicks(RETRY_MS);
}

/** Sends what the back end doesn't know yet, and tries again until it does. */
export const saveTicks = async (pauseMs = 0) => {
  if (Object.keys(unsavedTicks()).length > 0) await saveAfterPause(LIST_TICKS, sendTicks, pauseMs);
};

type Item = { node: { id: string; completed: boolean } };

/** Ticks the items of one row, or takes the ticks away when all have one. */
export function toggleItems(items: readonly Item[]) {
  const isTicked = !items.every(({ node }) => node.completed);
  appStore.dispatch(
    tickedListItems(Object.fromEntries(items.map(({ node }) => [node.id, isTicked]))),
  );
  showTicks();
  return saveTicks();
}
