import { track } from '../core/analytics/track';
import { logError } from '../core/logging/log';
import { saveUnlessUndone } from '../core/session/savesInOrder';
import { appStore } from '../core/store/appStore';
import { addSlice } from '../core/store/state';
import { ToastService } from '../core/toast/toastService';
import { capitalize } from '../core/utils/text';
import {
  ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION,
  ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION,
} from '../shoppingList/catalog/shoppingListChangesCatalog';
import { INGREDIENT_ON_LIST } from '../shoppingList/changeList';
import { isRefused, mutateInTime, sendUntilAnswered } from '../shoppingList/unsentChanges';

const UNDO_WINDOW_MS = 3000;
const RETRY_OFFERED_MS = 15_000;

const ADDED_LIST_ITEM = 'ADDED_LIST_ITEM';
const SETTLED_LIST_ITEM = 'SETTLED_LIST_ITEM';

/** Something to buy; without an id it is a text that the user has typed. */
type Addition = { name: string; ingredientId?: string };

const addedListItem = (addition: Addition) =>
  ({ type: ADDED_LIST_ITEM, payload: addition }) as const;
/** The back end has it, has refused it, or the user has taken it back. */
const settledListItem = (addition: Addition) =>
  ({ type: SETTLED_LIST_ITEM, payload: addition }) as const;

type State = { unsent: readonly Addition[] };

function listAdditions(
  state: State = { unsent: [] },
  { type, payload }: ReturnType<typeof addedListItem | typeof settledListItem>,
): State {
  switch (type) {
    case ADDED_LIST_ITEM:
      return { unsent: [...state.unsent, payload] };
    case SETTLED_LIST_ITEM:
      return { unsent: state.unsent.filter(addition => addition !== payload) };
    default:
      return state;
  }
}

const getListAdditions = addSlice('listAdditions', listAdditions, ['unsent']);

/** Additions whose "Undo" is still on screen: they aren't sent yet. */
const undoable = new Set<Addition>();

const additionsToSend = () =>
  getListAdditions(appStore.getState()).unsent.filter(addition => !undoable.has(addition));

async function send({ name, ingredientId }: Addition) {
  if (!ingredientId) {
    const variables = { manualString: name };
    const data = await mutateInTime(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, variables);
    return data?.addManualStringShoppingListItem;
  }
  const data = await mutateInTime(ADD_CORE_INGREDIENT_TO_SHOPPING_LIST_MUTATION, { ingredientId });
  return data?.addCoreIngredientShoppingListItem;
}

function tellOutcome(outcome: Awaited<ReturnType<typeof send>>) {
  if (outcome?.message === INGREDIENT_ON_LIST) return ToastService.showToast(outcome.message);
  if (!outcome?.success) {
    return ToastService.showToast('Could not add the ingredient. Please, try again later.');
  }
  track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'ingredient', came_from: 'searchIngredients' });
}

/** Sends the additions that the back end doesn't know yet. */
export const saveAdditions = sendUntilAnswered({
  things: ['additions to the list'],
  isAnyLeft: () => additionsToSend().length > 0,
  send: async () => {
    for (const addition of additionsToSend()) {
      try {
        tellOutcome(await send(addition));
      } catch (error) {
        if (!isRefused(error)) return false;
        logError(error);
        // The field is empty by now: what was typed would be lost.
        const failed = `${capitalize(addition.name)} could not be added`;
        const tryAgain = () => {
          appStore.dispatch(addedListItem(addition));
          saveAdditions();
        };
        ToastService.showToastWithAction(
          failed,
          'Try again',
          tryAgain,
          undefined,
          RETRY_OFFERED_MS,
        );
      }
      appStore.dispatch(settledListItem(addition));
    }
    return true;
  },
  offline: 'No connection. What you add is saved as soon as there is one.',
});

/** Puts something on the list when "Undo" is no longer offered, also when the screen has closed by then. */
export function addUnlessUndone(addition: Addition) {
  undoable.add(addition);
  appStore.dispatch(addedListItem(addition));
  const save = () => {
    undoable.delete(addition);
    return saveAdditions();
  };
  const callOff = saveUnlessUndone([], save, UNDO_WINDOW_MS);
  const undo = () => {
    if (callOff()) appStore.dispatch(settledListItem(addition));
  };
  const added = `${capitalize(addition.name)} was added to your list`;
  ToastService.showToastWithAction(added, 'Undo', undo, undefined, UNDO_WINDOW_MS);
}
