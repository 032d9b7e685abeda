import type { User } from '../core/context.ts';
import { all, run, transaction } from '../core/database.ts';
import { refuse } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { exactScale } from '../recipes/exactScale.ts';
import { measured } from '../recipes/recipeNodes.ts';
import type { Recipe, RecipeIngredient } from '../recipes/tables.ts';

const LARGEST_SCALE = 100;

type Choice = {
  /** All of the recipe's lines when absent. */
  lineIds?: number[];
  scaleFactor: number;
};

/**
 * Puts the chosen lines of a recipe on the list. The others are stored with `onTheList` off, so that they can
 * be added later. For a recipe that is on the list already, its items are updated.
 */
export async function addRecipeToList(
  { id: userId, householdId }: User,
  { id: recipeId, servings }: Recipe,
  { lineIds, scaleFactor }: Choice,
) {
  if (!(scaleFactor > 0 && scaleFactor <= LARGEST_SCALE)) {
    refuse(`A recipe is made larger up to ${LARGEST_SCALE} times`);
  }
  const exactFactor = exactScale(scaleFactor, servings);
  const lines = await Promise.all(
    all<RecipeIngredient>(
      'SELECT * FROM recipeIngredients WHERE recipeId = ? ORDER BY position',
      recipeId,
    ).map(async line => ({ ...line, gramsOrMl: (await measured(line)).amount })),
  );
  transaction(() => {
    run(
      `INSERT INTO listRecipes (householdId, recipeId, scaleFactor) VALUES (?, ?, ?)
       ON CONFLICT (householdId, recipeId) DO UPDATE SET scaleFactor = excluded.scaleFactor`,
      householdId,
      recipeId,
      scaleFactor,
    );
    // Their lines have been deleted from the recipe.
    run(
      'DELETE FROM shoppingListItems WHERE householdId = ? AND recipeId = ? AND recipeIngredientId IS NULL',
      householdId,
      recipeId,
    );
    for (const line of lines) {
      const { quantity, unit, gramsOrMl } = line;
      run(
        `INSERT INTO shoppingListItems (householdId, userId, recipeId, recipeIngredientId, ingredientId,
           itemType, title, quantity, unitId, gramsOrMlOfOne, onTheList, createdAt)
         VALUES (?, ?, ?, ?, ?, 'RECIPE', ?, ?, (SELECT id FROM units WHERE name = ?), ?, ?, ?)
         ON CONFLICT (householdId, recipeIngredientId) DO UPDATE SET
           quantity = excluded.quantity, unitId = excluded.unitId,
           gramsOrMlOfOne = excluded.gramsOrMlOfOne, onTheList = excluded.onTheList,
           completed = 0, tickedAt = NULL, deleted = 0`,
        householdId,
        userId,
        recipeId,
        line.id,
        line.coreIngredientId,
        line.baseIngredient ?? line.rawIngredientString,
        quantity && Math.round(quantity * exactFactor * 1000) / 1000,
        unit,
        quantity && gramsOrMl ? gramsOrMl / quantity : null,
        !lineIds || lineIds.includes(line.id),
        new Date().toISOString(),
      );
    }
  });
  changed(householdId, 'list');
}

export function removeRecipesFromList(householdId: number, recipeIds: number[]) {
  if (recipeIds.length === 0) return;
  const ids = JSON.stringify(recipeIds);
  transaction(() => {
    for (const table of ['shoppingListItems', 'listRecipes']) {
      run(
        `DELETE FROM ${table} WHERE householdId = ? AND recipeId IN (SELECT value FROM json_each(?))`,
        householdId,
        ids,
      );
    }
  });
}
