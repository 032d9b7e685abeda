import { count, scalar } from '../core/database/database.ts';
import { today } from '../core/dates/localDate.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { defineResolvers, type Rows } from '../core/graphql/resolvers.ts';
import { openTo } from './purchaseAccess.ts';

type HouseholdRow = Rows['HouseholdNode'];

/** Only members may see what a household has and spends. */
const ofOwnHousehold =
  <Answer>(read: (household: HouseholdRow, user: User) => Answer) =>
  (household: HouseholdRow, _: unknown, { user }: Context) =>
    user?.householdId === household.id ? read(household, user) : null;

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
    totalQmePurchaseValue: ofOwnHousehold((_, user) => medicalExpenses(user, '')),
    annualQmePurchaseValue: ofOwnHousehold((_, user) =>
      medicalExpenses(user, today(user).slice(0, 4)),
    ),
    pantryCount: ofOwnHousehold(({ id }) =>
      count("FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'", id),
    ),
    coreIngredientCount: ofOwnHousehold(({ id }) =>
      scalar<number>(
        'SELECT count(DISTINCT coreIngredientId) AS total FROM stock WHERE householdId = ?',
        id,
      ),
    ),
  },
});
