import { all, one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { needProductsAgain, productsLeftOut } from '../shopping/leftOut.ts';
import { fittingOnList } from '../shopping/roomOnList.ts';
import { type Choice, putFoodOnList } from './groceries.ts';
import { itemsAhead, visibleItems } from './itemsOfPlan.ts';
import { unitsToBuy } from './pantryStatus.ts';
import type { PlanItem } from './tables.ts';

/** Returns what the household still plans to eat and has on its shopping list, if it is missing. */
export const syncedItems = (householdId: number) =>
  visibleItems(
    { householdId },
    all<PlanItem>(
      `SELECT planItems.* FROM planItems JOIN plans ON plans.id = planId
       WHERE householdId = ? AND syncToSl AND currentState <> 'PAST' AND status <> 'CONSUMED'`,
      householdId,
    ),
  );

/**
 * Puts as much of the missing food on the list as fits, because nobody has asked for it just now.
 */
export function addMissingFood(member: User, items: PlanItem[], choice: Choice = {}) {
  const fitting = fittingOnList(member.householdId, itemsAhead(member, items), choice.lineIds);
  if (fitting.length > 0) putFoodOnList(member, fitting, choice);
}

const isOnListFor = ({ id }: PlanItem) =>
  one('SELECT 1 FROM listWishes WHERE planItemId = ?', id) !== undefined;

/** Returns the planned products, and how many units of each the pantry lacks. */
function missingProducts(user: User) {
  const products = syncedItems(user.householdId).filter(({ productId }) => productId);
  return { products, unitsOf: unitsToBuy(user, products) };
}

type Followed = {
  isUsedUp?: boolean;
  /** The plan items for which the list follows the pantry. Without them, these are all. */
  following?: readonly PlanItem[];
};

/**
 * Call this before the pantry or a plan changes, and the returned function afterwards. Then the
 * list has more of the planned products that have become scarcer, and less of the others. Those that
 * are new in a plan are left to whoever has planned them.
 */
export function watchMissingProducts(user: User) {
  const before = missingProducts(user).unitsOf;
  return ({ isUsedUp = false, following }: Followed = {}) => {
    // A planned product can have been deleted, or replaced by the household's own copy.
    const { products: planned, unitsOf } = missingProducts(user);
    const ids = new Set(following?.map(({ id }) => id));
    const products = planned.filter(({ id }) => !following || ids.has(id));
    const moreMissing = ({ id }: PlanItem) => {
      const units = unitsOf.get(id) ?? 0;
      return units - (before.get(id) ?? units);
    };
    const listed = products.filter(item => moreMissing(item) !== 0 && isOnListFor(item));
    // If some of it was missing already, people have left it out or taken it off the list.
    const scarce = products.filter(
      item => moreMissing(item) > 0 && !before.get(item.id) && !listed.includes(item),
    );
    const scarceIds = scarce.map(({ id }) => id);
    if (isUsedUp) needProductsAgain(scarceIds);
    const leftOut = productsLeftOut(scarceIds);
    const wanted = scarce.filter(({ id }) => !leftOut.has(id));
    if (wanted.length > 0) addMissingFood(user, wanted);
    if (listed.length > 0) putFoodOnList(user, listed, {});
  };
}
