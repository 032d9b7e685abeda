import { all } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { openProducts } from '../products/productAccess.ts';
import { readableRecipeIds } from '../recipes/recipeAccess.ts';
import { dateOf, daysOf, firstDayOf, todayOfHousehold } from './planDays.ts';
import type { Plan, PlanItem } from './tables.ts';

/** Dishes whose recipe was deleted by its writer become notes with their name. */
export function withNames(items: PlanItem[]) {
  const deleted = all<{ id: number; title: string }>`
    SELECT * FROM deletedRecipes WHERE id IN ${items.map(({ recipeId }) => recipeId)}`;
  const names = new Map(deleted.map(({ id, title }) => [id, title]));
  return items.map(item => {
    const name = names.get(item.recipeId ?? 0);
    return name === undefined ? item : { ...item, recipeId: null, note: item.note ?? name };
  });
}

/**
 * Leaves out recipes and products that the user may not see: another household's private recipe in
 * a public template, or one of a household that the user has left.
 */
export function visibleItems(user: Pick<User, 'householdId'>, items: PlanItem[]) {
  const recipes = readableRecipeIds(
    user,
    items.map(({ recipeId }) => recipeId),
  );
  const products = new Set(
    openProducts(
      user,
      items.flatMap(({ productId }) => productId ?? []),
    ).map(({ id }) => id),
  );
  return withNames(items).filter(
    ({ recipeId, productId }) =>
      (!recipeId || recipes.has(recipeId)) && (!productId || products.has(productId)),
  );
}

export const itemsOfPlan = (user: Pick<User, 'householdId'>, planId: number) =>
  visibleItems(user, all<PlanItem>`SELECT * FROM planItems WHERE planId = ${planId} ORDER BY id`);

/** Leaves out what was planned for days that are over. It was eaten, even if nobody has said so. */
export function itemsAhead<Item extends PlanItem>(
  { householdId }: Pick<User, 'householdId'>,
  items: Item[],
) {
  const today = todayOfHousehold(householdId);
  const plans = all<Plan>`SELECT * FROM plans WHERE id IN ${items.map(({ planId }) => planId)}`;
  return plans.flatMap(plan => {
    const planned = items.filter(({ planId }) => planId === plan.id);
    if (!firstDayOf(plan)) return planned;
    return planned.filter(item => {
      const lastDay = daysOf(item).at(-1);
      return lastDay === undefined || dateOf(plan, lastDay) >= today;
    });
  });
}

/**
 * Returns the items for which food is still needed. In a plan that has ended, these are all: its
 * list is for those who copy the plan and cook everything again.
 */
export function itemsToBuyFor(user: User, { id, currentState }: Plan) {
  const items = itemsOfPlan(user, id);
  const isUnderWay = currentState === 'FOLLOWING' || currentState === 'NEXT';
  if (!isUnderWay) return items;
  return itemsAhead(
    user,
    items.filter(({ status }) => status !== 'CONSUMED'),
  );
}
