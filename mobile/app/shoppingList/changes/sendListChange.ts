import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { client } from '../../core/graphql/client';
import { initializeDeviceUUID } from '../../core/graphql/deviceUuid';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION,
  TOGGLE_ON_THE_LIST_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../catalog/shoppingListChangesCatalog';
import type { Kind, ListChange } from './listChanges';

const LONGEST_REQUEST_MS = 10_000;

type Outcome = { success: boolean; message?: string | null; itemIds?: readonly string[] };

/** Gives up early when there is no signal: a request could otherwise hang for minutes. */
async function sendInTime<Data, Variables extends OperationVariables>(
  mutation: TypedDocumentNode<Data, Variables>,
  variables: Variables,
) {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), LONGEST_REQUEST_MS);
  try {
    const context = { fetchOptions: { signal: request.signal } };
    const { data } = await client.mutate<Data, OperationVariables>({
      mutation,
      variables,
      context,
    });
    return Object.values(data ?? {})[0] as Outcome | undefined;
  } finally {
    clearTimeout(timer);
  }
}

/** The back end expects this text for a unit or a category that was removed. */
const NONE = 'Null';

type Age = { madeSecondsAgo: number; deviceUuid?: string };

const SENDERS: {
  [Each in Kind]: (change: ListChange<Each>, age: Age) => Promise<Outcome | undefined>;
} = {
  tick: ({ itemIds, isTicked }, age) =>
    sendInTime(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION, {
      ...age,
      itemIds: [...itemIds],
      checked: isTicked,
      updateAll: false,
    }),
  add: ({ name, ingredientId }, age) =>
    ingredientId
      ? sendInTime(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION, { ...age, ingredientId })
      : sendInTime(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, { ...age, manualString: name }),
  edit: ({ itemIds, edit: { unit, category, ...edit } }, age) =>
    sendInTime(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, {
      ...age,
      ...edit,
      itemIds: [...itemIds],
      unit: unit === null ? NONE : unit,
      category: category === null ? NONE : category,
    }),
  remove: ({ itemIds }, age) =>
    sendInTime(DELETE_SHOPPING_LIST_ITEMS_MUTATION, { ...age, itemIds: [...itemIds] }),
  put: ({ itemIds, isWanted }, age) =>
    sendInTime(TOGGLE_ON_THE_LIST_MUTATION, {
      ...age,
      itemIds: [...itemIds],
      onTheList: isWanted,
    }),
  removeRecipe: ({ recipeId }, age) =>
    sendInTime(REMOVE_RECIPE_FROM_SHOPPING_LIST_MUTATION, { ...age, recipeId }),
};

/**
 * Sends one change with its age, so that the back end can ignore it for items that others have
 * changed since.
 */
export async function sendListChange(change: ListChange) {
  const age = {
    madeSecondsAgo: Math.max(0, Date.now() - change.madeAt) / 1000,
    deviceUuid: await initializeDeviceUUID(),
  };
  return SENDERS[change.kind](change as never, age);
}
