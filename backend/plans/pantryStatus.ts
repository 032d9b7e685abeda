import type { Household, User } from '../core/context.ts';
import { all, one } from '../core/database.ts';
import { avoidedBy } from '../foods/avoided.ts';
import { ingredientsToCookWith, toleratedLevel } from '../pantry/matching.ts';
import { FROM_THE_TAP } from '../recipes/recipeSearch.ts';
import type { PlanItem } from './tables.ts';

const SOME = 'SELECT value FROM json_each(?)';

const ids = (values: (number | null)[]) => JSON.stringify(values.filter(id => id !== null));

/** Returns the recipes' ingredients that the household would have to buy. */
export function missingLines(user: User, recipeIds: (number | null)[]) {
  const household = one<Household>('SELECT * FROM households WHERE id = ?', user.householdId);
  const [toCookWith, ...values] = ingredientsToCookWith(
    user.householdId,
    toleratedLevel(household as Household, user),
    avoidedBy(user),
  );
  return all<{ id: number; recipeId: number }>(
    `WITH ${toCookWith}
     SELECT id, recipeId FROM recipeIngredients
     WHERE recipeId IN (${SOME}) AND NOT isOptional
       AND NOT coalesce(coreIngredientId IN toCookWith, 0) AND NOT ${FROM_THE_TAP}`,
    ...values,
    ids(recipeIds),
  );
}

/**
 * Returns how many units of a planned product are missing in the pantry. An opened one counts as a
 * full one.
 */
export function missingUnits({ householdId }: User, { productId, quantity }: PlanItem) {
  const stock = one<{ units: number | null }>(
    `SELECT sum(ceil(availableQuantity)) AS units FROM purchases
     WHERE householdId = ? AND status = 'IN_STOCK' AND productId = ?`,
    householdId,
    productId,
  );
  return Math.max(0, (quantity ?? 1) - (stock?.units ?? 0));
}

/**
 * Returns the items with a status that fits the pantry: food that has been bought since is shown as
 * bought, and food that was used up for something else as missing.
 */
export function withPantryStatus(user: User, items: PlanItem[]): PlanItem[] {
  const missing = missingLines(
    user,
    items.map(({ recipeId }) => recipeId),
  );
  const isIncomplete = new Set(missing.map(({ recipeId }) => recipeId));
  const isInPantry = (item: PlanItem) =>
    item.recipeId
      ? !isIncomplete.has(item.recipeId)
      : item.productId !== null && missingUnits(user, item) === 0;
  return items.map(item =>
    item.status === 'PLANNING' && isInPantry(item) ? { ...item, status: 'IN_PANTRY' } : item,
  );
}
