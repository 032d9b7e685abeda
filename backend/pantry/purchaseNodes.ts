import { connection } from '../core/connections.ts';
import type { Context, Household, User } from '../core/context.ts';
import { one } from '../core/database.ts';
import { childLoader, rowLoader } from '../core/loaders.ts';
import type { Resolvers } from '../core/schema.ts';
import { ingredientById, productById } from '../products/productNodes.ts';
import type { IngredientHeld, PurchaseMatch } from './matching.ts';
import { categoryContents } from './purchaseLists.ts';
import type { PantryCategory, Purchase } from './tables.ts';

export const purchaseById = rowLoader<Purchase>('purchases');
const storeById = rowLoader('stores');

const categoriesOfPurchase = childLoader<PantryCategory>(
  `SELECT pantryCategories.*, purchaseId AS ownerId
   FROM filedPurchases JOIN pantryCategories ON pantryCategories.id = categoryId
   WHERE purchaseId IN (SELECT value FROM json_each(?)) ORDER BY position`,
);

const chosenSortType = ({ id }: User) =>
  one<{ purchaseSortType: string | null }>(
    'SELECT purchaseSortType FROM userSettings WHERE id = ?',
    id,
  )?.purchaseSortType;

/** The user's categories with what stands in them. Only who asks for purchases or their number pays for them. */
export function withContents(
  categories: PantryCategory[],
  user: User,
  firstPurchases?: number | null,
) {
  let contents: Map<number, number[]> | undefined;
  const idsIn = (category: PantryCategory) => {
    contents ??= categoryContents(user.householdId, categories, chosenSortType(user));
    return contents.get(category.id) ?? [];
  };
  return categories.map(category => ({
    ...category,
    totalCount: () => idsIn(category).length,
    purchases: () => {
      const ids = idsIn(category);
      const shown = ids.slice(0, firstPurchases ?? undefined);
      return {
        edges: shown.map(purchase => ({
          node: purchaseById(purchase),
          cursor: String(purchase),
        })),
        pageInfo: { hasNextPage: ids.length > shown.length, hasPreviousPage: false },
        totalCount: ids.length,
      };
    },
  }));
}

/** Outsiders may see a household's members, but not what it has. */
const ofOwnHousehold =
  <Answer>(read: (household: Household) => Answer) =>
  (household: Household, _: unknown, { user }: Context) =>
    user?.householdId === household.id ? read(household) : null;

/** What the household has paid for products that health accounts reimburse. */
const medicalExpenses = ({ id }: Household, since: string) =>
  one<{ total: number }>(
    `SELECT total(price) AS total FROM purchases
     WHERE householdId = ? AND purchaseDate >= ? AND productId IN (
       SELECT products.id FROM products JOIN productCategories ON productCategories.id = categoryId
       WHERE productCategories.name = 'Health Care')`,
    id,
    since,
  )?.total;

export const purchaseNodes: Resolvers = {
  PurchaseNode: {
    product: (purchase: Purchase) => productById(purchase.productId),
    store: (purchase: Purchase) => storeById(purchase.storeId),
    pantrycategorySet: async (purchase: Purchase, _, context) =>
      connection(withContents(await categoriesOfPurchase(purchase.id), context.requireUser())),
    isMatchSubstitute: ({ match }: { match?: PurchaseMatch }) => match && match.level > 1,
    matchedSubstitutionLevel: ({ match }: { match?: PurchaseMatch }) => match?.level,
  },
  HouseholdCoreIngredientWithPurchaseNode: {
    id: (held: IngredientHeld) => held.ingredientId,
    ingredient: (held: IngredientHeld) => ingredientById(held.ingredientId),
    isSubstitute: (held: IngredientHeld) => held.level > 1,
    substitutionLevel: (held: IngredientHeld) => held.level,
    purchase: (held: IngredientHeld) => purchaseById(held.purchaseId),
  },
  HouseholdNode: {
    totalQmePurchaseValue: ofOwnHousehold(household => medicalExpenses(household, '')),
    annualQmePurchaseValue: ofOwnHousehold(household =>
      medicalExpenses(household, String(new Date().getUTCFullYear())),
    ),
    pantryCount: ofOwnHousehold(
      ({ id }) =>
        one<{ total: number }>(
          "SELECT count(*) AS total FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'",
          id,
        )?.total,
    ),
    coreIngredientCount: ofOwnHousehold(
      ({ id }) =>
        one<{ total: number }>(
          'SELECT count(DISTINCT coreIngredientId) AS total FROM stock WHERE householdId = ?',
          id,
        )?.total,
    ),
  },
};
