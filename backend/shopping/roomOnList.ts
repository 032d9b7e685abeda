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

/** How many lines of each recipe are stored with the household's list. */
const LISTED = `
  SELECT recipeId, count(recipeIngredientId) AS items FROM shoppingListItems
  WHERE householdId = ?1 GROUP BY recipeId`;

/** All lines of a recipe are stored with the list, and wishes for those that somebody wants. */
const rowsForRecipes = (householdId: number, wantedLineIds: number[]) =>
  new Map(
    all<Rows & { recipeId: number }>(
      `WITH wanted AS MATERIALIZED (
         SELECT recipeId, count(*) AS lines FROM recipeIngredients WHERE id IN ?2 GROUP BY recipeId
       )
       SELECT recipeId, 2 * lines AS wishes,
         recipeId NOT IN (SELECT recipeId FROM listRecipes WHERE householdId = ?1) AS recipes,
         (SELECT count(*) FROM recipeIngredients AS own WHERE own.recipeId = wanted.recipeId)
           - coalesce(listed.items, 0) AS items
       FROM wanted LEFT JOIN (${LISTED}) AS listed USING (recipeId)`,
      householdId,
      wantedLineIds,
    ).map(({ recipeId, ...rows }) => [recipeId, rows]),
  );

/**
 * Leaves out recipes that are too long for the list. When it is full, hundreds of long recipes may
 * be planned, and nobody has to find out what they need.
 */
export function withoutTooLong<Item extends PlanItem>(householdId: number, items: Item[]) {
  const fitting = new Set(
    column<number>(
      `WITH planned AS MATERIALIZED (
         SELECT recipeId, count(*) AS lines FROM recipeIngredients
         WHERE recipeId IN ?2 GROUP BY recipeId
       )
       SELECT recipeId FROM planned LEFT JOIN (${LISTED}) AS listed USING (recipeId)
       WHERE lines - coalesce(listed.items, 0) <= ?3`,
      householdId,
      items.flatMap(({ recipeId }) => recipeId ?? []),
      roomOf(householdId).items,
    ),
  );
  return items.filter(({ recipeId }) => recipeId && fitting.has(recipeId));
}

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
  const rows = rowsForRecipes(householdId, lineIds);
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
