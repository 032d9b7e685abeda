import { all, column } from '../core/database/database.ts';
import { roomFor } from '../core/database/rowLimits.ts';
import type { PlanItem } from '../plans/tables.ts';

/** How many rows something adds to the list. */
type Rows = { items: number; recipes: number; wishes: number };

const roomOf = (householdId: number): Rows => ({
  items: roomFor('shoppingListItems householdId', householdId),
  recipes: roomFor('listRecipes householdId', householdId),
  wishes: roomFor('listWishes listItemId.householdId', householdId),
});

/** All lines of a recipe are stored with the list, and wishes for those that somebody wants. */
const rowsForRecipes = (householdId: number, recipeIds: number[], wantedLineIds: number[]) =>
  new Map(
    all<Rows & { recipeId: number }>(
      `SELECT lines.recipeId, count(*) - count(items.id) AS items,
         lines.recipeId NOT IN (SELECT recipeId FROM listRecipes WHERE householdId = ?1) AS recipes,
         2 * count(*) FILTER (WHERE lines.id IN ?3) AS wishes
       FROM recipeIngredients AS lines
       LEFT JOIN shoppingListItems AS items ON recipeIngredientId = lines.id AND householdId = ?1
       WHERE lines.recipeId IN ?2 GROUP BY lines.recipeId`,
      householdId,
      recipeIds,
      wantedLineIds,
    ).map(({ recipeId, ...rows }) => [recipeId, rows]),
  );

const knownProducts = (householdId: number) =>
  new Set(
    column<number>(
      'SELECT productId FROM shoppingListItems WHERE householdId = ? AND productId NOT NULL',
      householdId,
    ),
  );

/**
 * Returns those of the planned items whose food still fits on the list. What follows from something
 * else, such as an emptied pantry, must not be refused because the list is full.
 */
export function fittingOnList(householdId: number, items: PlanItem[], lineIds: number[] = []) {
  const room = roomOf(householdId);
  const recipeIds = items.flatMap(({ recipeId }) => recipeId ?? []);
  const rows = rowsForRecipes(householdId, recipeIds, lineIds);
  const known = knownProducts(householdId);
  return items.filter(({ recipeId, productId }) => {
    const needed = recipeId
      ? rows.get(recipeId)
      : { items: known.has(Number(productId)) ? 0 : 1, recipes: 0, wishes: 2 };
    if (!needed?.wishes) return false;
    const names = Object.keys(room) as (keyof Rows)[];
    if (names.some(name => needed[name] > room[name])) return false;
    for (const name of names) room[name] -= needed[name];
    // Planned again, the recipe needs only further wishes.
    if (recipeId) rows.set(recipeId, { ...needed, items: 0, recipes: 0 });
    return true;
  });
}
