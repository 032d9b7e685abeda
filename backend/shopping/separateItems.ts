import { all, changeRow, run } from '../core/database/database.ts';
import { exactScale } from '../recipes/scale.ts';
import type { RecipeIngredient } from '../recipes/tables.ts';
import { recipeOnList } from './listItems.ts';
import { listLine } from './listRecipes.ts';
import { resizePlannedLines, servingsOf } from './plannedFood.ts';
import { linesForList, titleOf } from './recipeLines.ts';
import type { ListItem } from './tables.ts';

/**
 * Call this when a line of a recipe has become several. Its item says "salt and pepper", so the list
 * gets one for each food, and all of them are as wanted and as ticked as that one was.
 */
export function separateItems(before: RecipeIngredient, addedLineIds: readonly number[]) {
  const { id: lineId, recipeId } = before;
  const items = all<ListItem>(
    'SELECT * FROM shoppingListItems WHERE recipeIngredientId = ? AND title = ?',
    lineId,
    titleOf(before),
  );
  if (addedLineIds.length === 0 || items.length === 0) return;
  const lines = linesForList([recipeId]);
  for (const { id, householdId, userId, ...item } of items) {
    const { onTheList, completed, tickedAt, deleted, createdAt } = item;
    const scale = recipeOnList(householdId, recipeId)?.scaleFactor ?? 1;
    const factor = exactScale(scale, servingsOf(recipeId));
    for (const line of lines) {
      if (line.id === lineId) {
        const { coreIngredientId: ingredientId } = line;
        changeRow('shoppingListItems', id, { title: titleOf(line), ingredientId });
      } else if (addedLineIds.includes(line.id)) {
        const added = listLine({ id: userId, householdId }, line, factor);
        const state = { onTheList, completed, tickedAt, deleted, createdAt };
        changeRow('shoppingListItems', added, state);
        run(
          `INSERT INTO listWishes (listItemId, planItemId, quantity, replacedBefore)
           SELECT items.id, planItemId, items.quantity, replacedBefore
           FROM listWishes JOIN shoppingListItems AS items ON items.id = ? WHERE listItemId = ?`,
          added,
          id,
        );
        resizePlannedLines([added]);
      }
    }
  }
}
