import { changed } from '../core/changes/events.ts';
import { column, one } from '../core/database/database.ts';
import { localDate } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
import { HARDLY_NOTICED } from '../foods/replacements.ts';
import { stockChange } from '../products/stockChange.ts';
import { isKnownMeal } from '../recipes/cookedRecipes.ts';
import { cooking, recipeEdit } from '../recipes/observableRecipes.ts';
import { leftOutFor, needAgain } from '../shopping/leftOut.ts';
import { withoutTooLong } from '../shopping/roomOnList.ts';
import { markHeldBefore } from '../shopping/wishes.ts';
import { takeFoodOffList } from './groceries.ts';
import { itemsOfPlan } from './itemsOfPlan.ts';
import { quantitiesIn, watchList } from './listAsBefore.ts';
import { addMissingFood, syncedItems, watchMissingProducts } from './missingFood.ts';
import { foodsHeld, linesThatNeed, listedLinesThatNeed, missingLines } from './pantryStatus.ts';
import { dayOfPlan, daysOf } from './planDays.ts';
import { changeItem } from './planItems.ts';
import { planOfHousehold } from './plans.ts';
import type { Plan, PlanItem } from './tables.ts';

// What happens in the kitchen while a plan waits: food is used up, a recipe is cooked or edited.

/**
 * Food that is used up although it is planned returns to the list. When the pantry contains it
 * again, it leaves the list. For a new substitute, only that leaves which came when the former one
 * was used up: ground turkey for the chili is no reason to forget the chicken for the fajitas.
 */
stockChange.observe(({ householdId, reason }) => {
  const member = one<User>('SELECT * FROM users WHERE householdId = ?', householdId);
  const items = syncedItems(householdId);
  if (!member || items.length === 0) return undefined;
  const updateProducts = watchMissingProducts(member);
  const held = () => ({
    isEaten: reason !== undefined,
    quantities: quantitiesIn(householdId),
    foods: foodsHeld(householdId),
    /** Without those for which there is only a substitute. */
    themselves: foodsHeld(householdId, HARDLY_NOTICED),
  });
  const before = held();
  const list = watchList(householdId, items, before);
  return () => {
    const now = held();
    const following = list.bringBack(now);
    const recipes = following.filter(({ recipeId }) => recipeId);
    const usedUp = before.foods.difference(now.foods);
    // For some of it, the pantry still has a substitute.
    const gone = usedUp.union(before.themselves.difference(now.themselves));
    const stillWanted = listedLinesThatNeed(gone, recipes);
    if (stillWanted.length > 0) {
      markHeldBefore(
        recipes.map(({ id }) => id),
        stillWanted,
      );
    }
    const addable = usedUp.size > 0 ? withoutTooLong(householdId, recipes) : [];
    const itemIds = addable.map(({ id }) => id);
    if (reason === 'used up') needAgain(itemIds, linesThatNeed(usedUp, addable));
    const leftOut = leftOutFor(itemIds);
    for (const replacedBefore of [false, true]) {
      const foods = replacedBefore
        ? usedUp.difference(before.themselves)
        : usedUp.intersection(before.themselves);
      const lineIds = linesThatNeed(foods, addable).filter(id => !leftOut.has(id));
      if (lineIds.length === 0) continue;
      addMissingFood(member, addable, { lineIds, reason: { replacedBefore } });
    }
    const backAgain = listedLinesThatNeed(now.themselves.difference(before.themselves), recipes);
    const exceptHeldBefore = reason === 'not used up after all';
    if (backAgain.length > 0) {
      takeFoodOffList(member, recipes, { lineIds: backAgain, exceptHeldBefore });
    }
    const replaced = listedLinesThatNeed(now.foods.difference(before.foods), recipes);
    if (replaced.length > 0) {
      takeFoodOffList(member, recipes, { lineIds: replaced, only: 'replacedBefore' });
    }
    updateProducts({ isUsedUp: reason === 'used up', following });
    list.remember(now);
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
 * Everybody who was in the kitchen may say so, but they have cooked it once.
 */
cooking.observe(({ user, recipeId, planItemId, cookedAt }) => {
  if (!planItemId && isKnownMeal(user.householdId, recipeId, cookedAt)) return undefined;
  return () => {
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
  };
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
  const linesBefore = column<number>(
    'SELECT id FROM recipeIngredients WHERE recipeId = ?',
    recipeId,
  );
  return () => {
    const lineIds = missingLines(householdId, items).filter(id => !linesBefore.includes(id));
    if (lineIds.length > 0) addMissingFood(user, items, { lineIds });
  };
});
