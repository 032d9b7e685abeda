import { count, scalar } from '../core/database/database.ts';
import type { Context } from '../core/graphql/context.ts';
import { defineResolvers, type Rows } from '../core/graphql/resolvers.ts';

type HouseholdRow = Rows['HouseholdNode'];

/** Only members may see what a household has and spends. */
const ofOwnHousehold =
  <Answer>(read: (household: HouseholdRow) => Answer) =>
  (household: HouseholdRow, _: unknown, { user }: Context) =>
    user?.householdId === household.id ? read(household) : null;

/** Returns what the household has paid for products that health accounts reimburse. */
const medicalExpenses = ({ id }: HouseholdRow, since: string) =>
  scalar<number>(
    `SELECT total(price) AS total FROM purchases
     WHERE householdId = ? AND purchaseDate >= ? AND productId IN (
       SELECT products.id FROM products JOIN productCategories ON productCategories.id = categoryId
       WHERE productCategories.name = 'Health Care')`,
    id,
    since,
  );

export const householdTotals = defineResolvers({
  HouseholdNode: {
    totalQmePurchaseValue: ofOwnHousehold(household => medicalExpenses(household, '')),
    annualQmePurchaseValue: ofOwnHousehold(household =>
      medicalExpenses(household, String(new Date().getUTCFullYear())),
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
