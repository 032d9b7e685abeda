import {
  type ChangeKind,
  change,
  changeOfDeletion,
  changeOfList,
  changeOfRecords,
  defineChange,
  isSaved,
  NEVER_SAVED,
  PAUSE_AFTER_LAST_PRESS_MS,
} from '../../core/data/change';
import { answersBefore } from '../../core/data/read';
import { ToastService } from '../../core/toast/toastService';
import {
  SHOPPING_LIST_QUERY,
  SHOPPING_LIST_RECIPE_ITEMS_QUERY,
  type ShoppingListNode,
} from '../catalog/shoppingListCatalog';
import { newRecordsOf, pantry } from './boughtPurchases';
import { changedList, changedRecipeItems } from './changedList';
import { notifySaved, refusedText } from './listChangeMessages';
import { type Kind, LIST_CHANGES, type ListChange, type ListChangeOf } from './listChangeTypes';
import { sendListChange } from './sendListChange';

export const cacheIdOf = (itemId: string) => `ShoppingListItemNode:${itemId}`;

const purchasesIn = (change: ListChange) => (change.kind === 'buy' ? change.purchases : []);

/** What was bought can be put on the list again before the back end has found its products. */
const newProductsIn = (change: ListChange) =>
  change.kind === 'addProducts' ? change.products.filter(({ id }) => !isSaved(id)) : [];

const recipesOn = (list: ShoppingListNode) =>
  list.shoppinglistrecipeSet.edges.map(({ node }) => node.recipe.id);

/** Returns the cache's ids of the recipes that are no longer on the list after these changes. */
function recipesTakenOff(changes: readonly ListChange[]) {
  // People tick many items, which takes no recipe off the list.
  if (changes.every(({ kind }) => kind === 'tick')) return [];
  const removed = changes.flatMap(made => (made.kind === 'removeRecipe' ? made.recipeId : []));
  const finished = answersBefore(SHOPPING_LIST_QUERY).flatMap(list => {
    const left = recipesOn(changedList(list, changes));
    return recipesOn(list).filter(id => !left.includes(id));
  });
  return [...removed, ...finished].map(id => `RecipeNode:${id}`);
}

function show(changes: readonly ListChange[]) {
  const removed = changes.filter(({ kind }) => kind === 'remove' || kind === 'removeRecipe');
  return [
    // Carts also name the items.
    changeOfDeletion(removed.flatMap(({ itemIds }) => itemIds.map(cacheIdOf))),
    changeOfList(SHOPPING_LIST_QUERY, list => changedList(list, changes)),
    changeOfList(SHOPPING_LIST_RECIPE_ITEMS_QUERY, items => changedRecipeItems(items, changes)),
    changeOfRecords(recipesTakenOff(changes), { isOnShoppingList: false }),
    ...pantry.show(changes.flatMap(purchasesIn).filter(({ id }) => id !== NEVER_SAVED)),
  ];
}

/** Whether the user has pressed plus or minus. */
const isQuantityPress = (made: ListChange) =>
  made.kind === 'edit' && made.edit.shownQuantity !== undefined;

function joinWithQuantity(earlier: ListChangeOf<'edit'>, later: ListChange) {
  const isSameItem = earlier.itemIds[0] === later.itemIds[0] && later.itemIds.length === 1;
  if (!isSameItem) return;
  // A removal replaces a quantity that hasn't been sent.
  if (later.kind === 'remove') return later;
  if (later.kind !== 'edit' || !isQuantityPress(later)) return;
  return { ...later, edit: { ...later.edit, shownQuantity: earlier.edit.shownQuantity } };
}

/** Quick ticks are sent together. A later press of the same row replaces the earlier one. */
function join(earlier: ListChange, later: ListChange): ListChange | undefined {
  if (earlier.kind === 'edit') {
    return isQuantityPress(earlier) ? joinWithQuantity(earlier, later) : undefined;
  }
  if (earlier.kind !== 'tick' || later.kind !== 'tick') return;
  if (earlier.itemIds.every(id => later.itemIds.includes(id))) return later;
  if (earlier.isTicked !== later.isTicked) return;
  const seen = [...(earlier.seen ?? []), ...(later.seen ?? [])];
  return { ...later, seen, itemIds: [...new Set([...earlier.itemIds, ...later.itemIds])] };
}

const RETRY_OFFERED_MS = 15_000;

function notifyRefused(refused: ListChange, text: string) {
  if (refused.kind !== 'add') return ToastService.showToastInModal(text);
  // The text field has been cleared, so the toast offers to add the item again.
  const tryAgain = () => change(LIST_CHANGE, refused);
  ToastService.showToastWithAction(text, 'Try again', tryAgain, undefined, RETRY_OFFERED_MS);
}

const GROWING: { [Each in Kind]?: string } = {
  add: 'shopping list',
  addProducts: 'shopping list',
  buy: 'pantry',
};

function typedIn(made: ListChange) {
  if (made.kind === 'add') return [made.name];
  if (made.kind === 'addProducts') return made.products.map(({ productName }) => productName);
  if (made.kind !== 'edit') return [];
  // These are chosen from lists.
  const { unit, category, ...edit } = made.edit;
  return Object.values(edit).filter(value => typeof value === 'string');
}

/** What the user does to the shopping list. */
export const LIST_CHANGE: ChangeKind<ListChange> = defineChange<ListChange>({
  name: LIST_CHANGES,
  recordIds: change => [
    ...change.itemIds.map(cacheIdOf),
    ...purchasesIn(change).flatMap(newRecordsOf),
    ...newProductsIn(change).map(({ id }) => `ProductNode:${id}`),
    // Otherwise a recipe that is added and removed without a connection might be removed first.
    ...(change.kind === 'removeRecipe' ? [`RecipeNode:${change.recipeId}`] : []),
  ],
  addedTo: ({ kind }) => GROWING[kind],
  typed: typedIn,
  show,
  send: sendListChange,
  join,
  pauseMs: made => (isQuantityPress(made) ? PAUSE_AFTER_LAST_PRESS_MS : 0),
  refused: refusedText,
  onRefused: notifyRefused,
  onSaved: notifySaved,
});
