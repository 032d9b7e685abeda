import { addRow, all, column, run } from '../core/database/database.ts';
import { exactScale } from '../recipes/scale.ts';
import { scaled } from './recipeLines.ts';
import { amountChosen } from './wishes.ts';

// What people have chosen not to buy for a planned dish, although it was missing: they know that it
// is at home, or cook without it. It stays off the list when the dish is put off, or when somebody
// undoes an addition to the pantry. Once the food has been used up, it is missing like any other.

/** Replaces what was left out for these plan items: lines of their recipes, or their products. */
export function leaveOut(planItemIds: number[], lineIds: number[], productIds: number[]) {
  run('DELETE FROM leftOutLines WHERE planItemId IN ?', planItemIds);
  run('DELETE FROM leftOutProducts WHERE planItemId IN ?', planItemIds);
  run(
    `INSERT INTO leftOutProducts (planItemId)
     SELECT id FROM planItems WHERE id IN ? AND productId IN ?`,
    planItemIds,
    productIds,
  );
  run(
    `INSERT INTO leftOutLines (planItemId, recipeIngredientId)
     SELECT planItems.id, lines.id FROM planItems
     JOIN recipeIngredients AS lines ON lines.recipeId = planItems.recipeId
     WHERE planItems.id IN ? AND lines.id IN ?`,
    planItemIds,
    lineIds,
  );
}

/** Call this before people take what plans want off the list. */
export function strikeOff(listItemIds: number[]) {
  const struckOff = `FROM listWishes JOIN shoppingListItems AS items ON items.id = listItemId
    WHERE listItemId IN ? AND planItemId NOT NULL`;
  run(
    `INSERT OR IGNORE INTO leftOutLines (planItemId, recipeIngredientId)
     SELECT planItemId, recipeIngredientId ${struckOff} AND recipeIngredientId NOT NULL`,
    listItemIds,
  );
  run(
    `INSERT OR IGNORE INTO leftOutProducts (planItemId)
     SELECT planItemId ${struckOff} AND productId NOT NULL`,
    listItemIds,
  );
}

/**
 * Call this when people take a whole recipe off the list. That also counts for what isn't there just
 * now, because the pantry has it.
 */
export const strikeOffRecipe = (householdId: number, recipeId: number) =>
  run(
    `INSERT OR IGNORE INTO leftOutLines (planItemId, recipeIngredientId)
     SELECT planned.id, lines.id FROM planItems AS planned
     JOIN plans ON plans.id = planId
     JOIN recipeIngredients AS lines ON lines.recipeId = planned.recipeId
     WHERE householdId = ? AND planned.recipeId = ? AND syncToSl AND currentState <> 'PAST'
       AND status <> 'CONSUMED'`,
    householdId,
    recipeId,
  );

type StruckOff = {
  listItemId: number;
  planItemId: number;
  recipeIngredientId: number;
  quantity: number | null;
  servings: number | null;
  scaleFactor: number;
  /** Null if only plans want the recipe. */
  ownScaleFactor: number | null;
};

/**
 * Call this after people have put items of recipes back on the list. Where planned dishes need them,
 * they leave the list with these dishes, as before. Their amounts stay as they are.
 */
export function wantForDishesAgain(listItemIds: number[]) {
  const struckOff = all<StruckOff>(
    `SELECT items.id AS listItemId, planItemId, recipeIngredientId, lines.quantity, servings,
       planned.scaleFactor, ownScaleFactor
     FROM shoppingListItems AS items
     JOIN leftOutLines USING (recipeIngredientId)
     JOIN recipeIngredients AS lines ON lines.id = recipeIngredientId
     JOIN recipes ON recipes.id = lines.recipeId
     JOIN planItems AS planned ON planned.id = planItemId
     JOIN plans ON plans.id = planId AND plans.householdId = items.householdId
     LEFT JOIN listRecipes AS listed
       ON listed.recipeId = lines.recipeId AND listed.householdId = items.householdId
     WHERE items.id IN ? AND syncToSl AND currentState <> 'PAST' AND status <> 'CONSUMED'`,
    listItemIds,
  );
  const own = new Map<number, number | null>();
  for (const { listItemId, planItemId, quantity, servings, ...dish } of struckOff) {
    const amountFor = (scale: number) => scaled(quantity, exactScale(scale, servings));
    run(
      'INSERT OR IGNORE INTO listWishes (listItemId, planItemId, quantity) VALUES (?, ?, ?)',
      listItemId,
      planItemId,
      amountFor(dish.scaleFactor),
    );
    if (dish.ownScaleFactor) own.set(listItemId, amountFor(dish.ownScaleFactor));
    needAgain([planItemId], [dish.recipeIngredientId]);
  }
  for (const [listItemId, quantity] of own) addRow('listWishes', { listItemId, quantity });
  amountChosen([...new Set(struckOff.map(({ listItemId }) => listItemId))]);
}

/** Call this when the food for these lines has been used up. */
export const needAgain = (planItemIds: number[], lineIds: number[]) =>
  run(
    'DELETE FROM leftOutLines WHERE planItemId IN ? AND recipeIngredientId IN ?',
    planItemIds,
    lineIds,
  );

/** Returns the ids of the lines that were left out for any of these plan items. */
export const leftOutFor = (planItemIds: number[]) =>
  new Set(
    column<number>(
      'SELECT DISTINCT recipeIngredientId AS id FROM leftOutLines WHERE planItemId IN ?',
      planItemIds,
    ),
  );

/** Call this when these planned products have been used up. */
export const needProductsAgain = (planItemIds: number[]) =>
  run('DELETE FROM leftOutProducts WHERE planItemId IN ?', planItemIds);

/** Returns those of these planned products that were left out. */
export const productsLeftOut = (planItemIds: number[]) =>
  new Set(
    column<number>(
      'SELECT planItemId AS id FROM leftOutProducts WHERE planItemId IN ?',
      planItemIds,
    ),
  );
