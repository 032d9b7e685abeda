import { acceptChange, type ChangeTime, unchangedSince } from '../core/changes/changeTimes.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { addRow, changeRow, column, run, scalar, transaction } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { exactScale } from '../recipes/scale.ts';
import type { Recipe } from '../recipes/tables.ts';
import { strikeOff, strikeOffRecipe, wantForDishesAgain } from './leftOut.ts';
import { itemIdsOf, recipeItems, recipeOnList, TICKED } from './listItems.ts';
import { refuseForFormerList } from './memberMoves.ts';
import { type ListLine, linesForList, scaled, titleOf } from './recipeLines.ts';
import { alsoWantedByPeople, wantedOnlyByPlans } from './wishes.ts';

const LARGEST_SCALE = 100;

type Choice = {
  /** The ids of the lines to buy; without them, all lines of the recipe are bought. */
  lineIds?: number[];
  /** Without it, a recipe that is on the list keeps its number of servings. */
  scaleFactor?: number | null;
};

/**
 * Returns the id of the line's item. If there is none yet, it is created with `onTheList` off. An
 * existing item gets the new amount.
 */
export function listLine(
  { id: userId, householdId }: { id: number | null; householdId: number },
  line: ListLine,
  exactFactor: number,
) {
  const { quantity, unit, gramsOrMl } = line;
  return scalar<number>(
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
  ) as number;
}

/**
 * Deletes items whose lines were replaced when the recipe was edited, because the new lines are
 * added instead.
 */
const removeFormerItems = (householdId: number, recipeId: number, chosen: ListLine[]) =>
  run(
    `DELETE FROM shoppingListItems
     WHERE householdId = ? AND recipeId = ? AND recipeIngredientId IS NULL AND NOT completed
       AND title IN ?`,
    householdId,
    recipeId,
    chosen.map(titleOf),
  );

const WITHOUT_RECIPE = `recipeId = NULL, recipeIngredientId = NULL,
  itemType = iif(ingredientId IS NULL, 'MANUAL_STRING', 'INGREDIENT')`;

/**
 * Items that were ticked before the recipe was added stay on the list, but no longer belong to it,
 * because its lines are to be bought again.
 */
export const separateTicked = (
  householdId: number,
  chosen: Pick<ListLine, 'id'>[],
  { at }: Pick<ChangeTime, 'at'>,
) =>
  run(
    `UPDATE shoppingListItems SET ${WITHOUT_RECIPE}
     WHERE householdId = ? AND ${TICKED} AND NOT deleted
       AND recipeIngredientId IN ? AND coalesce(tickedAt, '') <= ?`,
    householdId,
    chosen.map(({ id }) => id),
    at,
  );

/**
 * Adds the chosen lines of a recipe to the list. The other lines are stored with `onTheList` off,
 * so that they can be added later. What is already on the list keeps its amount, unless the number
 * of servings changes. Returns the ids of the items of all lines.
 */
export function addRecipeToList(
  user: Member,
  { id: recipeId, servings }: Recipe,
  { lineIds, scaleFactor: chosenFactor }: Choice,
  changeTime = timeOfChange(),
) {
  const { householdId } = user;
  const listed = recipeOnList(householdId, recipeId);
  const wantedFactor = chosenFactor ?? listed?.scaleFactor ?? 1;
  if (!(wantedFactor > 0 && wantedFactor <= LARGEST_SCALE)) {
    refuse(`A recipe can be scaled up to ${LARGEST_SCALE} times`);
  }
  refuseForFormerList(user, changeTime);
  const lines = linesForList([recipeId]);
  const chosen = lineIds ? lines.filter(({ id }) => lineIds.includes(id)) : lines;
  return transaction(() => {
    const id =
      listed?.id ?? addRow('listRecipes', { householdId, recipeId, ownScaleFactor: wantedFactor });
    // The number of servings that somebody has chosen later stays as it is.
    const isLatest =
      !chosenFactor || acceptChange('listRecipes', [id], 'scaleFactor', changeTime).length > 0;
    const scaleFactor = isLatest ? wantedFactor : (listed?.ownScaleFactor ?? wantedFactor);
    // The list shows the larger of what people and plans want.
    const isRescaled = ![listed?.ownScaleFactor, listed?.scaleFactor].includes(scaleFactor);
    const ownScaleFactor = isRescaled ? scaleFactor : (listed?.ownScaleFactor ?? scaleFactor);
    changeRow('listRecipes', id, { scaleFactor, ownScaleFactor });
    const exactFactor = exactScale(scaleFactor, servings);
    removeFormerItems(householdId, recipeId, chosen);
    separateTicked(householdId, chosen, changeTime);

    const known = new Map(
      recipeItems(householdId, recipeId).map(item => [item.recipeIngredientId, item]),
    );
    const planned = wantedOnlyByPlans([...known.values()].map(item => item.id));
    const isResized = (line: ListLine) => {
      const item = known.get(line.id);
      if (!item) return true;
      const isOnlyPlanned = planned.has(item.id);
      if (!chosen.includes(line)) return isRescaled && !isOnlyPlanned;
      return isRescaled || isOnlyPlanned || !item.onTheList || !!item.deleted;
    };
    const resized = lines.filter(isResized).map(line => listLine(user, line, exactFactor));
    const wanted = column<number>(
      'SELECT id FROM shoppingListItems WHERE householdId = ? AND recipeIngredientId IN ?',
      householdId,
      chosen.map(line => line.id),
    );
    putOnList(householdId, wanted, true, changeTime);
    alsoWantedByPeople(resized);
    sizeRecipes(householdId);
    return recipeItems(householdId, recipeId).map(item => item.id);
  });
}

/**
 * Sets the size of each planned recipe on the list: what the plans need together, but at least what
 * people have chosen. Call this also when items leave the list, because the rest may be for fewer
 * dishes.
 */
export const sizeRecipes = (householdId: number) =>
  run(
    `UPDATE listRecipes AS listed SET scaleFactor = max(coalesce(ownScaleFactor, 0), planned.scale)
     FROM (
       SELECT recipeId, sum(scaleFactor) AS scale FROM planItems
       WHERE id IN (
         SELECT planItemId FROM listWishes JOIN shoppingListItems AS items ON items.id = listItemId
         WHERE householdId = ?1)
       GROUP BY recipeId
     ) AS planned WHERE planned.recipeId = listed.recipeId AND householdId = ?1`,
    householdId,
  );

/** Adds what a recipe needs to the list or leaves it out, even if it was deleted before. */
export function putOnList(
  householdId: number,
  ids: number[],
  isWanted: boolean,
  changeTime = timeOfChange(),
) {
  const items = itemIdsOf(householdId, ids);
  const accepted = acceptChange('shoppingListItems', items, 'onTheList', changeTime);
  if (!isWanted) strikeOff(accepted);
  run(
    `UPDATE shoppingListItems SET onTheList = ?, completed = 0, tickedAt = NULL, deleted = 0
     WHERE id IN ?`,
    isWanted,
    acceptChange('shoppingListItems', accepted, 'tick', changeTime),
  );
  if (isWanted) wantForDishesAgain(accepted);
  sizeRecipes(householdId);
}

/**
 * Somebody is in the shop and has these items in their bag, while the recipe is removed at home.
 */
const separateBought = (householdId: number, recipeId: number, { device }: ChangeTime) =>
  run(
    `UPDATE shoppingListItems SET ${WITHOUT_RECIPE}
     WHERE householdId = ? AND recipeId = ? AND ${TICKED} AND NOT deleted AND id IN (
       SELECT recordId FROM changeTimes
       WHERE tableName = 'shoppingListItems' AND field = 'tick' AND changedOn IS NOT ?)`,
    householdId,
    recipeId,
    device,
  );

/**
 * Removes a recipe from the list with its items. If somebody has changed an item since, this item
 * and the recipe stay. What was ticked on another device only leaves the recipe.
 */
export function takeRecipeOff(householdId: number, recipeId: number, changeTime: ChangeTime) {
  transaction(() => {
    separateBought(householdId, recipeId, changeTime);
    const items = recipeItems(householdId, recipeId).map(({ id }) => id);
    const meant = unchangedSince('shoppingListItems', items, changeTime);
    strikeOff(meant);
    run('DELETE FROM shoppingListItems WHERE id IN ?', meant);
    if (!recipeOnList(householdId, recipeId)?.onTheListItemsCount) {
      strikeOffRecipe(householdId, recipeId);
      removeRecipesFromList(householdId, [recipeId]);
    }
  });
}

export function removeRecipesFromList(householdId: number, recipeIds: number[]) {
  if (recipeIds.length === 0) return;
  transaction(() => {
    for (const table of ['shoppingListItems', 'listRecipes']) {
      run(`DELETE FROM ${table} WHERE householdId = ? AND recipeId IN ?`, householdId, recipeIds);
    }
  });
}
