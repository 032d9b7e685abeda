import { count, scalar } from '../core/database/database.ts';
import { batchLoader } from '../core/database/loaders.ts';
import { today } from '../core/dates/localDate.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { defineResolvers, type Rows } from '../core/graphql/resolvers.ts';
import { openTo } from './purchaseAccess.ts';

type HouseholdRow = Rows['HouseholdNode'];

/**
 * Only members may see what a household has and spends. Each item of a list can name its household,
 * so this is read once for all of them.
 */
function ofOwnHousehold(read: (user: User) => number | undefined) {
  const totals = batchLoader((users: readonly User[]) => {
    const known = new Map(Array.from(new Set(users), user => [user, read(user)]));
    return users.map(user => known.get(user) ?? 0);
  });
  return (household: HouseholdRow, _: unknown, { user }: Context) =>
    user?.householdId === household.id ? totals.load(user) : null;
}

/**
 * Returns what the household has paid for products that health accounts reimburse, without the
 * orders that other members hide from the user.
 */
const medicalExpenses = (user: User, since: string) =>
  scalar<number>`
    SELECT total(price) FROM purchases
    WHERE ${openTo(user)} AND purchaseDate >= ${since} AND productId IN (
      SELECT products.id FROM products JOIN productCategories ON productCategories.id = categoryId
      WHERE productCategories.name = 'Health Care')`;

export const householdTotals = defineResolvers({
  HouseholdNode: {
    totalQmePurchaseValue: ofOwnHousehold(user => medicalExpenses(user, '')),
    annualQmePurchaseValue: ofOwnHousehold(user => medicalExpenses(user, today(user).slice(0, 4))),
    pantryCount: ofOwnHousehold(({ householdId }) =>
      count("FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'", householdId),
    ),
    coreIngredientCount: ofOwnHousehold(({ householdId }) =>
      scalar<number>(
        'SELECT count(DISTINCT coreIngredientId) AS total FROM stock WHERE householdId = ?',
        householdId,
      ),
    ),
  },
});
