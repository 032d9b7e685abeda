import type { User } from '../core/context.ts';
import { all, one, run, transaction } from '../core/database.ts';
import { refuse } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { exactScale } from '../recipes/exactScale.ts';
import { measured } from '../recipes/recipeNodes.ts';
import type { Recipe, RecipeIngredient } from '../recipes/tables.ts';
import { wantedByPeople } from './wishes.ts';

const LARGEST_SCALE = 100;

type Choice = {
  /** All of the recipe's lines when absent. */
  lineIds?: number[];
  scaleFactor: number;
};

/** What a recipe's line is on the list, as the recipe is written. */
export type ListLine = RecipeIngredient & { gramsOrMl: number | null };

export const linesForList = (recipeIds: number[]): Promise<ListLine[]> =>
  Promise.all(
    all<RecipeIngredient>(
      `SELECT * FROM recipeIngredients WHERE recipeId IN (SELECT value FROM json_each(?))
       ORDER BY recipeId, position`,
      JSON.stringify(recipeIds),
    ).map(async line => ({ ...line, gramsOrMl: (await measured(line)).amount })),
  );

export const scaled = (quantity: number | null, exactFactor: number) =>
  quantity && Math.round(quantity * exactFactor * 1000) / 1000;

type ListedLine = { exactFactor: number; isWanted: boolean };

/** Returns the id of the line's item. What is there already gets the new amount. */
export function listLine(
  { id: userId, householdId }: User,
  line: ListLine,
  { exactFactor, isWanted }: ListedLine,
) {
  const { quantity, unit, gramsOrMl } = line;
  return one<{ id: number }>(
    `INSERT INTO shoppingListItems (householdId, userId, recipeId, recipeIngredientId, ingredientId,
       itemType, title, quantity, unitId, gramsOrMlOfOne, onTheList, createdAt)
     VALUES (?, ?, ?, ?, ?, 'RECIPE', ?, ?, (SELECT id FROM units WHERE name = ?), ?, ?, ?)
     ON CONFLICT (householdId, recipeIngredientId) DO UPDATE SET
       quantity = excluded.quantity, unitId = excluded.unitId,
       gramsOrMlOfOne = excluded.gramsOrMlOfOne, onTheList = excluded.onTheList,
       completed = 0, tickedAt = NULL, deleted = 0
     RETURNING id`,
    householdId,
    userId,
    line.recipeId,
    line.id,
    line.coreIngredientId,
    line.baseIngredient ?? line.rawIngredientString,
    scaled(quantity, exactFactor),
    unit,
    quantity && gramsOrMl ? gramsOrMl / quantity : null,
    isWanted,
    new Date().toISOString(),
  )?.id as number;
}

/**
 * Puts the chosen lines of a recipe on the list. The others are stored with `onTheList` off, so that they can
 * be added later. For a recipe that is on the list already, its items are updated.
 */
export async function addRecipeToList(
  user: User,
  { id: recipeId, servings }: Recipe,
  { lineIds, scaleFactor }: Choice,
) {
  if (!(scaleFactor > 0 && scaleFactor <= LARGEST_SCALE)) {
    refuse(`A recipe is made larger up to ${LARGEST_SCALE} times`);
  }
  const exactFactor = exactScale(scaleFactor, servings);
  const lines = await linesForList([recipeId]);
  const { householdId } = user;
  transaction(() => {
    run(
      `INSERT INTO listRecipes (householdId, recipeId, scaleFactor, ownScaleFactor)
       VALUES (?1, ?2, ?3, ?3)
       ON CONFLICT (householdId, recipeId) DO UPDATE SET scaleFactor = ?3, ownScaleFactor = ?3`,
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
    const ids = lines.map(line => {
      const isWanted = !lineIds || lineIds.includes(line.id);
      return listLine(user, line, { exactFactor, isWanted });
    });
    wantedByPeople(ids);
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
