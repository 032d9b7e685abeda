import { CombinedGraphQLErrors } from '@apollo/client';
import { changeOfList, changeOfRecords, changeTogether } from '../../core/graphql/showUnsaved';
import { saveAfterPause, saveUnlessUndone } from '../../core/session/savesInOrder';
import { appStore } from '../../core/store/appStore';
import { Refusal, reasonOf } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { RETRY_OFFLINE_MS } from '../../core/utils/delay';
import { randomUUID } from '../../platform/storage/randomUUID';
import {
  SHOPPING_LIST_QUERY,
  SHOPPING_LIST_RECIPE_ITEMS_QUERY,
} from '../catalog/shoppingListCatalog';
import { INGREDIENT_ON_LIST } from '../productsOnList';
import { changedList, changedRecipeItems } from './changedList';
import { tellRefused, tellSaved } from './listChangeMessages';
import {
  getListChanges,
  type Kind,
  type ListChange,
  madeListChange,
  settledListChanges,
  type WishOf,
} from './listChanges';
import { sendListChange } from './sendListChange';

/** Wait this long after an internal error of the back end, which is rarely fixed in a moment. */
const RETRY_AFTER_FAULT_MS = 30_000;
const UNDO_WINDOW_MS = 3000;
/** Ticks that follow each other within this time are sent in one request. */
const ONE_BURST_MS = 5000;

/** Requests that need the list's changes to be saved first are queued under this name, too. */
export const LIST_CHANGES = ['changes of the list'];

/** The ids of new items begin with this until the items are saved. */
export const NEW_ITEM = 'new ';
export const isSaved = (itemId: string) => !itemId.startsWith(NEW_ITEM);

/** Changes whose "Undo" is still on screen aren't sent yet. */
const undoable = new Set<string>();
/** Changes whose request isn't answered yet. */
const underWay = new Set<string>();
export const isUnderWay = ({ key }: ListChange) => underWay.has(key);
/** True after a failed attempt: rows then show that their changes wait. */
let isWaiting = false;

export const unsentChanges = () => getListChanges(appStore.getState()).unsent;

function shownChanges(changes: readonly ListChange[], areWaiting?: boolean) {
  if (changes.length === 0) return [];
  const recipes = changes.flatMap(change =>
    change.kind === 'removeRecipe' ? `RecipeNode:${change.recipeId}` : [],
  );
  return [
    changeOfList(SHOPPING_LIST_QUERY, list => changedList(list, changes, areWaiting)),
    changeOfList(SHOPPING_LIST_RECIPE_ITEMS_QUERY, items => changedRecipeItems(items, changes)),
    ...(recipes.length > 0 ? [changeOfRecords(recipes, { isOnShoppingList: false })] : []),
  ];
}

/** Returns how many changes would be lost if the user signed out now. */
export const countWaitingChanges = () => (isWaiting ? unsentChanges().length : 0);

let takeOff: (() => void)[] = [];

/**
 * Shows the unsaved changes on top of the cached list. The changes in `saved` become part of the
 * cached list.
 */
export function showListChanges(saved: readonly ListChange[] = []) {
  changeTogether(() => {
    for (const takeThisOff of takeOff) takeThisOff();
    for (const change of shownChanges(saved)) change.store();
    takeOff = shownChanges(unsentChanges(), isWaiting).map(change => change.show());
  });
}

const isOneBurst = (first: ListChange, next: ListChange) =>
  first.kind === 'tick' &&
  next.kind === 'tick' &&
  first.isTicked === next.isTicked &&
  next.madeAt - first.madeAt < ONE_BURST_MS;

/**
 * Returns the next changes to send in one request. The changes of an item stay in order, so one
 * that has to wait also holds back the later ones.
 */
function nextToSend(failed: ReadonlySet<string>) {
  const held = new Set<string>();
  const next: ListChange[] = [];
  for (const change of unsentChanges()) {
    const isHeld =
      undoable.has(change.key) || failed.has(change.key) || change.itemIds.some(id => held.has(id));
    if (isHeld) for (const id of change.itemIds) held.add(id);
    else if (next.length === 0 || isOneBurst(next[0], change)) next.push(change);
    else break;
  }
  return next;
}

function settle(changes: readonly ListChange[], itemIds: readonly string[] = []) {
  const [first] = changes;
  const savedIds =
    first.kind === 'add' && itemIds[0] ? { [first.itemIds[0]]: itemIds[0] } : undefined;
  appStore.dispatch(settledListChanges({ keys: changes.map(({ key }) => key), savedIds }));
  return savedIds ? [{ ...first, itemIds }] : changes;
}

/** Returns whether the back end has answered. */
async function send(changes: readonly ListChange[]) {
  const [first] = changes;
  const itemIds = [...new Set(changes.flatMap(change => change.itemIds))];
  for (const { key } of changes) underWay.add(key);
  try {
    const answer = await sendListChange({ ...first, itemIds } as ListChange);
    const isDone = answer?.success || answer?.message === INGREDIENT_ON_LIST;
    if (!isDone) throw new Refusal(answer?.message);
    showListChanges(settle(changes, answer.itemIds));
    tellSaved(first, answer.message);
  } catch (error) {
    // Only a refusal ends the attempts. After any other error the change is sent again.
    const reason = reasonOf(error);
    if (reason === undefined) throw error;
    settle(changes);
    showListChanges();
    tellRefused(first, reason, () => queueListChange(first));
  } finally {
    for (const { key } of changes) underWay.delete(key);
  }
}

/** Sends the unsaved changes. Returns how long to wait before the next attempt if some are left. */
async function sendAll() {
  const failed = new Set<string>();
  for (let next = nextToSend(failed); next.length > 0; next = nextToSend(failed)) {
    try {
      await send(next);
    } catch (error) {
      if (!CombinedGraphQLErrors.is(error)) return RETRY_OFFLINE_MS;
      for (const { key } of next) failed.add(key);
    }
  }
  return failed.size > 0 ? RETRY_AFTER_FAULT_MS : undefined;
}

export async function saveListChanges(pauseMs = 0) {
  if (nextToSend(new Set()).length === 0) return;
  await saveAfterPause(
    LIST_CHANGES,
    async () => {
      const retryMs = await sendAll();
      const wasWaiting = isWaiting;
      isWaiting = retryMs !== undefined;
      if (isWaiting !== wasWaiting) showListChanges();
      if (isWaiting && !wasWaiting) {
        if (retryMs === RETRY_OFFLINE_MS) ToastService.showSavedLaterToast();
        else ToastService.showToastInModal('Something could not be saved yet. It is tried again.');
      }
      if (retryMs) saveListChanges(retryMs);
    },
    pauseMs,
  );
}

/** Stores a change, which is neither shown nor sent yet. */
export function makeListChange(wish: WishOf<Kind>) {
  const change = { ...wish, key: randomUUID(), madeAt: Date.now() } as ListChange;
  appStore.dispatch(madeListChange(change));
  return change;
}

/** Changes the list: the change is shown at once, and sent until the back end has answered. */
export function queueListChange(wish: WishOf<Kind>) {
  makeListChange(wish);
  showListChanges();
  return saveListChanges();
}

/**
 * Like `queueListChange`, but shows the message `told` with an "Undo" button, and sends nothing
 * until it has gone.
 */
export function queueUnlessUndone(wish: WishOf<Kind>, told: string) {
  const change = makeListChange(wish);
  undoable.add(change.key);
  showListChanges();
  const save = () => {
    undoable.delete(change.key);
    return saveListChanges();
  };
  const callOff = saveUnlessUndone([], save, UNDO_WINDOW_MS);
  const undo = () => {
    if (!callOff()) return;
    undoable.delete(change.key);
    settle([change]);
    showListChanges();
  };
  ToastService.showToastInModalWithAction(told, 'Undo', undo, undefined, UNDO_WINDOW_MS);
}
