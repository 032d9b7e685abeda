import { all, one, scalar } from '../core/database/database.ts';
import type { Household, User } from '../core/graphql/context.ts';
import { avoidedByAnyOf } from '../foods/aboutFood.ts';
import { ingredientsToCookWith, toleratedLevel } from '../pantry/matching.ts';
import { FROM_THE_TAP } from '../recipes/recipeSearch.ts';
import type { PlanItem } from './tables.ts';

const ids = (values: (number | null)[]) => values.filter(id => id !== null);

/**
 * Returns the recipes' ingredients that the household would have to buy. The answer is the same for
 * all members: what one of them avoids or wants to have replaced by nothing else counts for all.
 */
export function missingLines(householdId: number, recipeIds: (number | null)[]) {
  const household = one<Household>('SELECT * FROM households WHERE id = ?', householdId);
  const members = all<User>('SELECT * FROM users WHERE householdId = ?', householdId);
  const [toCookWith, ...values] = ingredientsToCookWith(
    householdId,
    Math.min(...members.map(member => toleratedLevel(household as Household, member))),
    avoidedByAnyOf(members),
  );
  return all<{ id: number; recipeId: number }>(
    `WITH ${toCookWith}
     SELECT id, recipeId FROM recipeIngredients
     WHERE recipeId IN ? AND NOT isOptional
       AND NOT coalesce(coreIngredientId IN toCookWith, 0) AND NOT ${FROM_THE_TAP}`,
    ...values,
    ids(recipeIds),
  );
}

/**
 * Returns how many units of a planned product are missing in the pantry. An opened one counts as a
 * full one.
 */
export function missingUnits(householdId: number, { productId, quantity }: PlanItem) {
  const stock = scalar<number | null>(
    `SELECT sum(ceil(availableQuantity)) AS units FROM purchases
     WHERE householdId = ? AND status = 'IN_STOCK' AND productId = ?`,
    householdId,
    productId,
  );
  return Math.max(0, (quantity ?? 1) - (stock ?? 0));
}

/**
 * Returns the items with a status that fits the pantry: food that has been bought since is shown as
 * bought, and food that was used up for something else as missing.
 */
export function withPantryStatus(householdId: number, items: PlanItem[]): PlanItem[] {
  const missing = missingLines(
    householdId,
    items.map(({ recipeId }) => recipeId),
  );
  const isIncomplete = new Set(missing.map(({ recipeId }) => recipeId));
  const isInPantry = (item: PlanItem) =>
    item.recipeId
      ? !isIncomplete.has(item.recipeId)
      : item.productId !== null && missingUnits(householdId, item) === 0;
  return items.map(item =>
    item.status === 'PLANNING' && isInPantry(item) ? { ...item, status: 'IN_PANTRY' } : item,
  );
}
