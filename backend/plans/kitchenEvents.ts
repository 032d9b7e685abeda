import { changed } from '../core/changes/events.ts';
import { all, one } from '../core/database/database.ts';
import { localDate } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import { stockChange } from '../products/stockChange.ts';
import { cooking, recipeEdit } from '../recipes/observableRecipes.ts';
import { linesForList } from '../shopping/recipeLines.ts';
import { fittingOnList } from '../shopping/roomOnList.ts';
import { putFoodOnList, takeFoodOffList } from './groceries.ts';
import { itemsAhead, itemsOfPlan, visibleItems } from './itemsOfPlan.ts';
import { missingLines, missingUnits } from './pantryStatus.ts';
import { dayOfPlan, daysOf } from './planDays.ts';
import { changeItem } from './planItems.ts';
import { planOfHousehold } from './plans.ts';
import type { Plan, PlanItem } from './tables.ts';

// What happens in the kitchen while a plan waits: food is used up, a recipe is cooked or edited.

/** Returns what the household still plans to eat and has on its shopping list, if it is missing. */
const syncedItems = (householdId: number) =>
  visibleItems(
    { householdId },
    all<PlanItem>(
      `SELECT planItems.* FROM planItems JOIN plans ON plans.id = planId
       WHERE householdId = ? AND syncToSl AND currentState <> 'PAST' AND status <> 'CONSUMED'`,
      householdId,
    ),
  );

const isOnListFor = ({ id }: PlanItem) =>
  one('SELECT 1 FROM listWishes WHERE planItemId = ?', id) !== undefined;

const missingLineIds = (householdId: number, items: PlanItem[]) =>
  missingLines(
    householdId,
    items.map(({ recipeId }) => recipeId),
  ).map(({ id }) => id);

/**
 * Puts as much of the missing food on the list as fits, because nobody has asked for it just now.
 */
function addMissingFood(member: User, items: PlanItem[], lineIds?: number[]) {
  const fitting = fittingOnList(member.householdId, itemsAhead(member, items), lineIds);
  if (fitting.length > 0) putFoodOnList(member, fitting, { lineIds });
}

/** Returns the planned recipes and products, and what the pantry lacks of them. */
function missingFood(householdId: number, items: PlanItem[]) {
  const recipes = items.filter(({ recipeId }) => recipeId);
  const products = items.filter(({ productId }) => productId);
  return {
    recipes,
    products,
    lines: new Set(missingLineIds(householdId, recipes)),
    unitsOf: new Map(products.map(item => [item.id, missingUnits(householdId, item)])),
  };
}

/**
 * Food that is used up although it is planned returns to the list. When the pantry contains it
 * again, it leaves the list.
 */
stockChange.observe(({ householdId }) => {
  const items = syncedItems(householdId);
  if (items.length === 0) return undefined;
  const before = missingFood(householdId, items);
  return () => {
    const member = one<User>('SELECT * FROM users WHERE householdId = ?', householdId);
    if (!member) return;
    // A planned product can have been deleted, or replaced by the household's own copy.
    const { recipes, products, ...missing } = missingFood(householdId, syncedItems(householdId));
    const usedUp = [...missing.lines.difference(before.lines)];
    const backAgain = [...before.lines.difference(missing.lines)];
    if (usedUp.length > 0) addMissingFood(member, recipes, usedUp);
    if (backAgain.length > 0) takeFoodOffList(member, recipes, backAgain);

    const moreMissing = ({ id }: PlanItem) =>
      (missing.unitsOf.get(id) ?? 0) - (before.unitsOf.get(id) ?? 0);
    const scarcer = products.filter(item => moreMissing(item) > 0);
    const lessNeeded = products.filter(item => moreMissing(item) < 0 && isOnListFor(item));
    if (scarcer.length > 0) addMissingFood(member, scarcer);
    if (lessNeeded.length > 0) putFoodOnList(member, lessNeeded, {});
  };
});

/** Returns the item that is planned for the day or, if there is none, the first one of the plan. */
function nextToCook(items: PlanItem[], plan: Plan, day: string) {
  const index = dayOfPlan(plan, day);
  const firstDay = (item: PlanItem) => daysOf(item)[0] ?? Infinity;
  return (
    items.find(item => daysOf(item).includes(index)) ??
    items.toSorted((one, other) => Math.sign(firstDay(one) - firstDay(other) || 0))[0]
  );
}

/**
 * What is cooked on the recipe's page is also cooked in the plan, and needn't be bought any more.
 */
cooking.observe(({ user, recipeId, planItemId, cookedAt }) => () => {
  const plan = planOfHousehold(user, 'FOLLOWING');
  const planned = itemsOfPlan(user, plan.id).filter(
    item => item.recipeId === recipeId && item.status !== 'CONSUMED',
  );
  const item = planItemId
    ? planned.find(({ id }) => id === Number(planItemId))
    : nextToCook(planned, plan, localDate(user, new Date(cookedAt)));
  if (!item) return;
  changeItem(item, { planItemId: String(item.id), status: 'CONSUMED' });
  takeFoodOffList(user, [item]);
  changed(user.householdId, 'plans');
});

/** New lines of a planned recipe are added to the list, and a deleted recipe leaves it. */
recipeEdit.observe(({ user, recipeId, isDeletion }) => {
  const { householdId } = user;
  const items = syncedItems(householdId).filter(item => item.recipeId === recipeId);
  if (items.length === 0) return undefined;
  if (isDeletion) {
    takeFoodOffList(user, items);
    return () => changed(householdId, 'plans');
  }
  const linesBefore = linesForList([recipeId]).map(({ id }) => id);
  return () => {
    const lineIds = missingLineIds(householdId, items).filter(id => !linesBefore.includes(id));
    if (lineIds.length > 0) addMissingFood(user, items, lineIds);
  };
});
