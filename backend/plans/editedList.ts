import { all } from '../core/database/database.ts';
import { isRecipeOnList } from '../shopping/listItems.ts';
import { listEdit } from '../shopping/observableList.ts';
import { ONLY_FOR_DISHES } from '../shopping/plannedAmounts.ts';
import type { StoredItem } from '../shopping/tables.ts';
import { linesOf, noteFoodAtHome } from './foodAtHome.ts';
import { memberOf, syncedItems, updateEditedList } from './updateList.ts';

/** Tells which planned food an item of the list is. */
const foodOf = (wanted: Pick<StoredItem, 'productId' | 'recipeIngredientId'>) =>
  wanted.productId ? `product ${wanted.productId}` : `line ${wanted.recipeIngredientId}`;

/** What people put on the list, or take off it, tells what they have at home for their dishes. */
listEdit.observe(({ householdId, itemIds, isPutBack = false, recipeId }) => {
  const edited = all<StoredItem & { isOnlyForDishes: number }>`
    SELECT *, ${ONLY_FOR_DISHES} AS isOnlyForDishes FROM shoppingListItems WHERE id IN ${itemIds}`;
  const itemOf = new Map(edited.map(item => [foodOf(item), item]));
  return () => {
    const user = memberOf(householdId);
    const planned = syncedItems(householdId);
    // Whoever takes a whole recipe off also means what isn't there because the pantry has it.
    const isWhole = recipeId !== undefined && !isRecipeOnList(householdId, recipeId);
    const meant = isWhole ? planned.filter(item => item.recipeId === recipeId) : planned;
    const said = linesOf(meant).flatMap(({ productId, ...line }) => {
      const item = itemOf.get(foodOf({ productId, ...line }));
      if (!item && !isWhole) return [];
      // Whoever puts back what they want themselves doesn't tell what their dishes need.
      return { ...line, isAtHome: !isPutBack || (item?.isOnlyForDishes ? false : null) };
    });
    if (!user || said.length === 0) return;
    noteFoodAtHome(user, planned, said, isWhole);
    updateEditedList(user);
  };
});
