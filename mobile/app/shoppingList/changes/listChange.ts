import { NONE } from 'backend/schema/words';
import {
  type Answer,
  type ChangeKind,
  change,
  changeOfDeletion,
  changeOfList,
  changeOfRecords,
  defineChange,
  isSaved,
  NEVER_SAVED,
  PAUSE_AFTER_LAST_PRESS_MS,
  type Post,
  secondsSince,
} from '../../core/data/change';
import { answersBefore } from '../../core/data/read';
import { allUnsent, giveUp } from '../../core/data/unsent';
import { ToastService } from '../../core/toast/toastService';
import {
  SHOPPING_LIST_QUERY,
  SHOPPING_LIST_RECIPE_ITEMS_QUERY,
  type ShoppingListNode,
} from '../catalog/shoppingListCatalog';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  COMPLETE_SHOPPING_TRIP_MUTATION,
  CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
  TOGGLE_ON_THE_LIST_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../catalog/shoppingListChangesCatalog';
import { newRecordsOf, pantry, savedIdsOf } from './boughtPurchases';
import { changedList, changedRecipeItems } from './changedList';
import { isInPantryAlready, isOnListAlready, notifySaved, refusedText } from './listChangeMessages';
import type { Kind, ListChange, ListChangeOf, Trip } from './listChangeTypes';

export const cacheIdOf = (itemId: string) => `ShoppingListItemNode:${itemId}`;

/**
 * Call this when a new item turns out to be on the list already. If the user has removed it again
 * before it was sent, they only take back their own wish: a housemate needs it, too.
 */
function keepForHousemates(newItemId: string) {
  const removal = allUnsent().find(({ kind, data }) => {
    const made = kind === LIST_CHANGE.name && (data as ListChange);
    return made && made.kind === 'remove' && made.itemIds.every(id => id === newItemId);
  });
  if (removal) giveUp(removal);
}

async function add({ itemIds, name, ingredientId }: ListChangeOf<'add'>, post: Post) {
  const [temporaryId] = itemIds;
  const { message, ...answer } = ingredientId
    ? await post(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION, { ingredientId, temporaryId })
    : await post(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, { manualString: name, temporaryId });
  if (isOnListAlready(message)) keepForHousemates(temporaryId);
  const savedItemIds = answer.itemIds ?? [];
  const [savedId] = savedItemIds;
  return {
    success: answer.success || isOnListAlready(message),
    message,
    savedIds: savedId ? { [temporaryId]: savedId } : undefined,
    splitIds: savedItemIds.length > 1 ? { [temporaryId]: savedItemIds } : undefined,
    createdIds: answer.createdIds,
  };
}

async function addProducts({ itemIds, products }: ListChangeOf<'addProducts'>, post: Post) {
  const productIds = products.map(({ id }) => id);
  const [{ id, productName }] = products;
  // The back end has found no product for what was typed or scanned, but the user still needs it.
  if (products.length === 1 && (id === NEVER_SAVED || !isSaved(id))) {
    return add({ kind: 'add', itemIds, name: productName ?? '' }, post);
  }
  const answer = await post(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION, { productIds });
  const savedIds = answer.items.flatMap(({ id, product }) => {
    const place = productIds.indexOf(product?.id ?? '');
    if (place < 0) return [];
    if (!answer.createdIds.includes(id)) keepForHousemates(itemIds[place]);
    return [[itemIds[place], id]];
  });
  return {
    success: answer.success || isOnListAlready(answer.message),
    message: answer.message,
    savedIds: Object.fromEntries(savedIds),
    createdIds: answer.createdIds,
  };
}

const tripOf = ({ itemIds, storeId, seenAt }: Trip & { itemIds: readonly string[] }) => ({
  storeId,
  slItemIds: [...itemIds],
  seenSecondsAgo: secondsSince(seenAt),
});

async function buy(
  { purchases, skipTrip, receipt, ...trip }: ListChangeOf<'buy'>,
  post: Post,
): Promise<Answer> {
  const variables = { ...tripOf(trip), skipTrip };
  const answer = await post(CREATE_PURCHASES_FROM_SHOPPING_LIST_MUTATION, variables);
  const savedIds = purchases.map(purchase => {
    const stored = answer.bought.find(({ itemId }) => purchase.itemIds.includes(itemId));
    return savedIdsOf(purchase, stored?.purchase);
  });
  // A receipt of the same trip may have told it all before.
  const written = answer.bought.find(
    ({ purchase }) => purchase.invoice?.importSource === 'SHOPPING_LIST',
  );
  return {
    success: answer.success || isInPantryAlready(answer.message),
    message: answer.message,
    savedIds: Object.assign(
      receipt ? { [receipt.id]: written?.purchase.invoice?.id ?? NEVER_SAVED } : {},
      ...savedIds,
    ),
  };
}

const SENDERS: { [Each in Kind]: (change: ListChangeOf<Each>, post: Post) => Promise<Answer> } = {
  tick: ({ itemIds, isTicked, seen }, post) =>
    post(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, {
      itemIds: [...itemIds],
      checked: isTicked,
      updateAll: false,
      seenAmounts: seen && [...seen],
    }),
  add,
  addProducts,
  edit: ({ itemIds, edit: { unit, category, ...edit } }, post) =>
    post(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, {
      ...edit,
      // A text that has become several items was edited as one. They mustn't all get its new name.
      itemIds: itemIds.slice(0, 1),
      unit: unit === null ? NONE : unit,
      category: category === null ? NONE : category,
    }),
  remove: ({ itemIds, tickedAt }, post) =>
    post(DELETE_SHOPPING_LIST_ITEMS_MUTATION, {
      itemIds: [...itemIds],
      tickedSecondsAgo: tickedAt && secondsSince(tickedAt),
    }),
  put: ({ itemIds, isWanted }, post) =>
    post(TOGGLE_ON_THE_LIST_MUTATION, { itemIds: [...itemIds], onTheList: isWanted }),
  removeRecipe: ({ recipeId, seenAt }, post) =>
    post(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION, {
      recipeId,
      seenSecondsAgo: seenAt && secondsSince(seenAt),
    }),
  buy,
  endTrip: (trip, post) =>
    post(COMPLETE_SHOPPING_TRIP_MUTATION, { ...tripOf(trip), confirmed: true }),
};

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
  name: 'list',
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
  send: (made, post) => SENDERS[made.kind](made as never, post),
  join,
  pauseMs: made => (isQuantityPress(made) ? PAUSE_AFTER_LAST_PRESS_MS : 0),
  refused: refusedText,
  onRefused: notifyRefused,
  onSaved: notifySaved,
});
