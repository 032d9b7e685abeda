import { NONE } from 'backend/schema/words';
import { type Answer, isSaved, NEVER_SAVED, type Post, secondsSince } from '../../core/data/change';
import { allUnsent, giveUp } from '../../core/data/unsent';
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
import { savedIdsOf } from './boughtPurchases';
import { isInPantryAlready, isOnListAlready } from './listChangeMessages';
import type { Kind, ListChange, ListChangeOf, Trip } from './listChangeTypes';

import { LIST_CHANGES } from './listChangeTypes';

/**
 * Call this when a new item turns out to be on the list already. If the user has removed it again
 * before it was sent, they only take back their own wish: a housemate needs it, too.
 */
function keepForHousemates(newItemId: string) {
  const removal = allUnsent().find(({ kind, data }) => {
    const made = kind === LIST_CHANGES && (data as ListChange);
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
  edit: ({ itemIds, edit: { unit, category, ...edit }, seenAt }, post) =>
    post(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, {
      ...edit,
      // A text that has become several items was edited as one. They mustn't all get its new name.
      itemIds: itemIds.slice(0, 1),
      unit: unit === null ? NONE : unit,
      category: category === null ? NONE : category,
      seenSecondsAgo: seenAt && secondsSince(seenAt),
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

/** Sends what the user has done to the back end. */
export const sendListChange = (made: ListChange, post: Post) =>
  SENDERS[made.kind](made as never, post);
