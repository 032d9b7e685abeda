import { addRow, all, column, run, scalar } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import type { PlanItem } from '../plans/tables.ts';
import { exactScale } from '../recipes/exactScale.ts';
import {
  type ListLine,
  listLine,
  removeRecipesFromList,
  scaled,
  sizeRecipes,
} from './listRecipes.ts';
import { type PlanWish, planWishes, withdrawWishes } from './wishes.ts';

type PlannedRecipe = Pick<PlanItem, 'id' | 'scaleFactor'> & { recipeId: number };

export const servingsOf = (recipeId: number) =>
  scalar<number | null>('SELECT servings FROM recipes WHERE id = ?', recipeId);

/**
 * Adds the chosen lines of a planned recipe to the list. `lines` contains all lines of the recipe.
 */
export function wantRecipe(
  user: Member,
  { id: planItemId, recipeId, scaleFactor }: PlannedRecipe,
  lines: ListLine[],
  lineIds: number[],
) {
  const wanted = new Set(lineIds);
  if (!lines.some(({ id }) => wanted.has(id))) return;
  const { householdId } = user;
  const exactFactor = exactScale(scaleFactor, servingsOf(recipeId));
  run(
    `INSERT OR IGNORE INTO listRecipes (householdId, recipeId, scaleFactor, ownScaleFactor)
     VALUES (?, ?, ?, NULL)`,
    householdId,
    recipeId,
    scaleFactor,
  );
  const wishes = lines.flatMap(line => {
    const known = scalar<number>(
      'SELECT id FROM shoppingListItems WHERE householdId = ? AND recipeIngredientId = ?',
      householdId,
      line.id,
    );
    const listItemId = known ?? listLine(user, line, exactFactor);
    const quantity = scaled(line.quantity, exactFactor);
    return wanted.has(line.id) ? { planItemId, listItemId, quantity } : [];
  });
  planWishes(wishes);
  sizeRecipes(householdId);
}

/** Adds a planned product to the list. */
export function wantProduct(
  { id: userId, householdId }: Member,
  planItemId: number,
  productId: number,
  quantity: number,
) {
  const known = scalar<number>(
    'SELECT id FROM shoppingListItems WHERE householdId = ? AND productId = ?',
    householdId,
    productId,
  );
  const title = scalar<string>('SELECT productName FROM products WHERE id = ?', productId);
  const listItemId =
    known ??
    addRow('shoppingListItems', {
      householdId,
      userId,
      productId,
      title,
      itemType: 'PRODUCT',
      onTheList: false,
      createdAt: new Date().toISOString(),
    });
  planWishes([{ planItemId, listItemId, quantity }]);
}

/** Calculates again how much the plan items want of recipes' lines. */
function resize(condition: string, value: number | number[]) {
  const wishes = all<PlanWish & Pick<PlanItem, 'scaleFactor'> & { servings: number | null }>(
    `SELECT listItemId, planItemId, lines.quantity, scaleFactor, servings FROM listWishes
     JOIN planItems ON planItems.id = planItemId
     JOIN shoppingListItems AS items ON items.id = listItemId
     JOIN recipeIngredients AS lines ON lines.id = recipeIngredientId
     JOIN recipes ON recipes.id = lines.recipeId WHERE ${condition}`,
    value,
  );
  planWishes(
    wishes.map(({ quantity, scaleFactor, servings, ...wish }) => ({
      ...wish,
      quantity: scaled(quantity, exactScale(scaleFactor, servings)),
    })),
  );
}

/** Call this after the size of a planned recipe has changed. */
export function resizePlannedRecipe(householdId: number, planItemId: number) {
  resize('planItemId = ?', planItemId);
  sizeRecipes(householdId);
}

/** Call this after the amounts in a recipe have changed. */
export const resizePlannedLines = (listItemIds: number[]) => resize('listItemId IN ?', listItemIds);

/**
 * Removes from the list what was only there for these plan items, or only the given lines of their
 * recipes.
 */
export function wantNoLonger(householdId: number, planItemIds: number[], lineIds?: number[]) {
  const unwanted = withdrawWishes(planItemIds, lineIds);
  run('DELETE FROM shoppingListItems WHERE recipeId IS NULL AND id IN ?', unwanted);
  run('UPDATE shoppingListItems SET onTheList = 0 WHERE id IN ?', unwanted);
  run(
    `UPDATE listRecipes SET scaleFactor = ownScaleFactor
     WHERE householdId = ? AND ownScaleFactor NOT NULL`,
    householdId,
  );
  sizeRecipes(householdId);
  const left = column<number>(
    `SELECT recipeId FROM listRecipes AS listed WHERE householdId = ? AND ownScaleFactor IS NULL
     AND NOT EXISTS (
       SELECT 1 FROM shoppingListItems AS items
       WHERE items.householdId = listed.householdId AND items.recipeId = listed.recipeId
         AND onTheList AND NOT deleted)`,
    householdId,
  );
  removeRecipesFromList(householdId, left);
}
