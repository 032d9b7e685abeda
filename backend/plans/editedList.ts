import { all } from '../core/database/database.ts';
import { isRecipeOnList } from '../shopping/listItems.ts';
import { listEdit } from '../shopping/observableList.ts';
import { OF_PEOPLE } from '../shopping/plannedAmounts.ts';
import type { StoredItem } from '../shopping/tables.ts';
import { linesOf, noteFoodAtHome } from './foodAtHome.ts';
import { memberOf, syncedItems, updateEditedList } from './updateList.ts';

/** What people put on the list, or take off it, tells what they have at home for their dishes. */
listEdit.observe(({ householdId, itemIds, isPutBack = false, recipeId }) => {
  const edited = all<StoredItem & { isOfPeople: number }>`
    SELECT *, ${OF_PEOPLE} AS isOfPeople FROM shoppingListItems WHERE id IN ${itemIds}`;
  return () => {
    const user = memberOf(householdId);
    const items = syncedItems(householdId);
    // Whoever takes a whole recipe off also means what isn't there because the pantry has it.
    const isWhole = recipeId !== undefined && !isRecipeOnList(householdId, recipeId);
    const lines = isWhole
      ? linesOf(items.filter(item => item.recipeId === recipeId))
      : linesOf(items).filter(({ productId, recipeIngredientId }) =>
          edited.some(item =>
            productId
              ? item.productId === productId
              : item.recipeIngredientId === recipeIngredientId,
          ),
        );
    if (!user || lines.length === 0) return;
    // What people want themselves doesn't tell what their dishes need.
    const isAtHome = isPutBack ? (edited.some(item => item.isOfPeople) ? null : false) : true;
    const said = lines.map(line => ({ ...line, isAtHome }));
    noteFoodAtHome(user, items, said, isWhole);
    updateEditedList(user);
  };
});
