import { track } from '../core/analytics/track';
import { logError } from '../core/logging/log';
import { saveUnlessUndone } from '../core/session/savesInOrder';
import { ToastService } from '../core/toast/toastService';
import { capitalize } from '../core/utils/text';
import {
  useAddCoreIngredientToShoppingList,
  useAddManualString,
} from './catalog/withShoppingListChanges';
import { INGREDIENT_ON_LIST } from './changeList';

const UNDO_WINDOW_MS = 3000;
const RETRY_OFFERED_MS = 15_000;

type Outcome = { success: boolean; message: string | null } | undefined;

function tellOutcome(outcome: Outcome) {
  if (outcome?.message === INGREDIENT_ON_LIST) return ToastService.showToast(outcome.message);
  if (!outcome?.success) {
    return ToastService.showToast('Could not add the ingredient. Please, try again later.');
  }
  track('ADDED_TO_SHOPPING_LIST', { count: 1, type: 'ingredient', came_from: 'searchIngredients' });
}

/** Sends the add when "Undo" is no longer offered, also when the screen has closed by then. */
function addUnlessUndone(name: string, add: () => Promise<Outcome>) {
  const save = async () => {
    try {
      tellOutcome(await add());
    } catch (error) {
      logError(error);
      // The field is empty by now: what was typed would be lost.
      const failed = `${capitalize(name)} could not be added`;
      ToastService.showToastWithAction(failed, 'Try again', save, undefined, RETRY_OFFERED_MS);
    }
  };
  const undo = saveUnlessUndone([], save, UNDO_WINDOW_MS);
  const added = `${capitalize(name)} was added to your list`;
  ToastService.showToastWithAction(added, 'Undo', undo, undefined, UNDO_WINDOW_MS);
}

export function useUndoableAdds() {
  const sendIngredient = useAddCoreIngredientToShoppingList();
  const { addManualStringShoppingListItem } = useAddManualString();
  return {
    addIngredient: ({ id, name }: { id: string; name: string }) =>
      addUnlessUndone(name, async () => {
        const { data } = await sendIngredient({ ingredientId: id });
        return data?.addCoreIngredientShoppingListItem;
      }),
    addText: (text: string) => {
      if (!text) return;
      addUnlessUndone(text, async () => {
        const { data } = await addManualStringShoppingListItem({ manualString: text });
        return data?.addManualStringShoppingListItem;
      });
    },
  };
}
