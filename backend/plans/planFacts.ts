import { all } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { exactScale } from '../recipes/scale.ts';
import type { Recipe } from '../recipes/tables.ts';
import type { Plan, PlanItem } from './tables.ts';

export type PlanNutrient = {
  id: number;
  nutrientId: number;
  dvp: number | null;
  individualDailyValue: number;
};

/** Totals are only shown if at least this part of the plan is known. */
const KNOWN_SHARE = 0.8;

/** Returns how many times each recipe is cooked, as it is written. */
export function timesCooked(items: readonly PlanItem[]) {
  const recipes = all<Pick<Recipe, 'id' | 'servings'>>`
    SELECT id, servings FROM recipes WHERE id IN ${items.map(({ recipeId }) => recipeId)}`;
  const servings = new Map(recipes.map(recipe => [recipe.id, recipe.servings]));
  const times = new Map<number, number>();
  for (const { recipeId, scaleFactor } of items) {
    if (!recipeId) continue;
    const factor = exactScale(scaleFactor, servings.get(recipeId));
    times.set(recipeId, (times.get(recipeId) ?? 0) + factor);
  }
  return times;
}

/** Selects each recipe and product of the items with the number of planned servings. */
const servingsOf = (items: PlanItem[]) => sql`
  SELECT recipeId, productId, scheduledDays,
    CASE WHEN recipeId NOT NULL THEN scaleFactor * coalesce(recipes.servings, 1)
      ELSE coalesce(quantity, 1) * coalesce(products.servings, 1) END AS servings
  FROM planItems LEFT JOIN recipes ON recipes.id = recipeId LEFT JOIN products ON products.id = productId
  WHERE planItems.id IN ${itemIds(items)} AND (recipeId NOT NULL OR productId NOT NULL)`;

/**
 * The part of an item that is eaten on the plan's days: a plan that was made shorter still contains
 * what was planned for later.
 */
const shareOnDaysOf = ({ numberOfDays }: Plan) => sql`
  CASE json_array_length(scheduledDays) WHEN 0 THEN 1
    ELSE (SELECT avg(value < ${numberOfDays}) FROM json_each(scheduledDays)) END`;

const itemIds = (items: PlanItem[]) => items.map(({ id }) => id);
const foodIn = (items: PlanItem[]) => items.filter(item => item.recipeId || item.productId);

/**
 * Returns the nutrients that the plan contains for each person and day. Items with unknown
 * nutrients count like the others on average, so that they don't make the day look light.
 */
export function nutrientsOfPlan(plan: Plan, items: PlanItem[]): PlanNutrient[] {
  const food = foodIn(items);
  const sums = all<{ nutrientId: number; daily: number | null; total: number; known: number }>`
    WITH planned AS MATERIALIZED (${servingsOf(food)})
    SELECT nutrients.id AS nutrientId, recommendedDailyValue AS daily,
      sum(value * servings * ${shareOnDaysOf(plan)}) AS total, count(*) AS known
    FROM (
      SELECT scheduledDays, servings, nutrientId, value
      FROM planned CROSS JOIN recipeNutrients USING (recipeId)
      UNION ALL SELECT scheduledDays, servings, nutrientId, value
      FROM planned CROSS JOIN productNutrients USING (productId)
    ) JOIN nutrients ON nutrients.id = nutrientId
    GROUP BY nutrients.id ORDER BY displayOrder`;
  const shares = plan.numberOfPeople * plan.numberOfDays;
  return sums
    .filter(({ known }) => known >= food.length * KNOWN_SHARE)
    .map(({ nutrientId, daily, total, known }) => {
      const value = ((total / shares) * food.length) / known;
      return {
        // The id contains the plan's, because a nutrient has another value in each plan.
        id: plan.id * 1000 + nutrientId,
        nutrientId,
        individualDailyValue: Math.round(value * 1e4) / 1e4,
        dvp: daily && Math.round((value / daily) * 100),
      };
    });
}
