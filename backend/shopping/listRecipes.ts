import type { User } from '../core/context.ts';
import { all, one, run, transaction } from '../core/database.ts';
import { refuse } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { exactScale } from '../recipes/exactScale.ts';
import { measured } from '../recipes/recipeNodes.ts';
import type { Recipe, RecipeIngredient } from '../recipes/tables.ts';
import { recipeItems, recipeOnList, TICKED } from './listItems.ts';
import { type Made, madeOf, NOT_CHANGED_SINCE } from './madeEarlier.ts';
import { wantedByPeople } from './wishes.ts';

const LARGEST_SCALE = 100;

const titleOf = ({ baseIngredient, rawIngredientString }: RecipeIngredient) =>
  baseIngredient ?? rawIngredientString;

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

/** Returns the id of the line's item, which is new beside the list. What is there already gets the new amount. */
export function listLine({ id: userId, householdId }: User, line: ListLine, exactFactor: number) {
  const { quantity, unit, gramsOrMl } = line;
  return one<{ id: number }>(
    `INSERT INTO shoppingListItems (householdId, userId, recipeId, recipeIngredientId, ingredientId,
       itemType, title, quantity, unitId, gramsOrMlOfOne, onTheList, createdAt)
     VALUES (?, ?, ?, ?, ?, 'RECIPE', ?, ?, (SELECT id FROM units WHERE name = ?), ?, FALSE, ?)
     ON CONFLICT (householdId, recipeIngredientId) DO UPDATE SET
       quantity = excluded.quantity, unitId = excluded.unitId,
       gramsOrMlOfOne = excluded.gramsOrMlOfOne
     RETURNING id`,
    householdId,
    userId,
    line.recipeId,
    line.id,
    line.coreIngredientId,
    titleOf(line),
    scaled(quantity, exactFactor),
    unit,
    quantity && gramsOrMl ? gramsOrMl / quantity : null,
    new Date().toISOString(),
  )?.id as number;
}

/**
 * Puts the chosen lines of a recipe on the list. The others are stored with `onTheList` off, so that they can
 * be added later; those that are on the list already stay as they are, but for another number of servings.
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
  const chosen = lineIds ? lines.filter(({ id }) => lineIds.includes(id)) : lines;
  const { householdId } = user;
  transaction(() => {
    const isRescaled = recipeOnList(householdId, recipeId)?.scaleFactor !== scaleFactor;
    run(
      `INSERT INTO listRecipes (householdId, recipeId, scaleFactor, ownScaleFactor)
       VALUES (?1, ?2, ?3, ?3)
       ON CONFLICT (householdId, recipeId) DO UPDATE SET scaleFactor = ?3, ownScaleFactor = ?3`,
      householdId,
      recipeId,
      scaleFactor,
    );
    // The recipe was edited since, and these have come anew.
    run(
      `DELETE FROM shoppingListItems
       WHERE householdId = ? AND recipeId = ? AND recipeIngredientId IS NULL AND NOT completed
         AND title IN (SELECT value FROM json_each(?))`,
      householdId,
      recipeId,
      JSON.stringify(chosen.map(titleOf)),
    );
    // What lies in the bag stays there, as an item of its own: it is wanted once more.
    run(
      `UPDATE shoppingListItems SET recipeId = NULL, recipeIngredientId = NULL,
         itemType = iif(ingredientId IS NULL, 'MANUAL_STRING', 'INGREDIENT')
       WHERE householdId = ? AND ${TICKED} AND NOT deleted
         AND recipeIngredientId IN (SELECT value FROM json_each(?))`,
      householdId,
      JSON.stringify(chosen.map(({ id }) => id)),
    );
    const known = new Set(recipeItems(householdId, recipeId).map(item => item.recipeIngredientId));
    for (const line of lines) {
      if (isRescaled || chosen.includes(line) || !known.has(line.id)) {
        listLine(user, line, exactFactor);
      }
    }
    const wanted = recipeItems(householdId, recipeId)
      .filter(item => chosen.some(({ id }) => id === item.recipeIngredientId))
      .map(({ id }) => id);
    putOnList(householdId, wanted, true);
    wantedByPeople(wanted);
  });
}

/** What a recipe needs is put on the list or left out, also when it was deleted before. */
export function putOnList(householdId: number, ids: number[], isWanted: boolean, made = madeOf()) {
  run(
    `UPDATE shoppingListItems SET onTheList = ?, completed = 0, tickedAt = NULL, deleted = 0,
       changedAt = ?, changedOn = ?
     WHERE ${NOT_CHANGED_SINCE} AND householdId = ? AND id IN (SELECT value FROM json_each(?))`,
    isWanted,
    made.at,
    made.on,
    made.at,
    made.on,
    householdId,
    JSON.stringify(ids),
  );
  changed(householdId, 'list');
}

/** Takes a recipe off the list, except for what somebody has asked for since: then the recipe stays, too. */
export function takeRecipeOff(householdId: number, recipeId: number, made: Made) {
  transaction(() => {
    run(
      `DELETE FROM shoppingListItems WHERE ${NOT_CHANGED_SINCE} AND householdId = ? AND recipeId = ?`,
      made.at,
      made.on,
      householdId,
      recipeId,
    );
    if (!recipeOnList(householdId, recipeId)?.onTheListItemsCount) {
      removeRecipesFromList(householdId, [recipeId]);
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
