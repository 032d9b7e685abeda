import { recordSearch } from '../accounts/searches.ts';
import { connection, type Page, wholeList } from '../core/connections.ts';
import type { Household, User } from '../core/context.ts';
import { all, one } from '../core/database.ts';
import type { Resolvers } from '../core/schema.ts';
import { rowsInOrder } from '../core/sortedConnection.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { categoriesOf, categoryOf } from './categories.ts';
import { ingredientsHeld, purchasesMatching, toleratedLevel } from './matching.ts';
import { categoryContents, householdPurchases, purchasesOfCategory } from './purchaseLists.ts';
import { purchaseById } from './purchaseNodes.ts';
import { purchaseInStock } from './purchases.ts';
import type { PantryCategory, Purchase } from './tables.ts';
import { promptUpdatePantry } from './updatePrompt.ts';

const chosenSortType = ({ id }: User) =>
  one<{ purchaseSortType: string | null }>(
    'SELECT purchaseSortType FROM userSettings WHERE id = ?',
    id,
  )?.purchaseSortType;

type FirstPurchases = { firstPurchases?: number | null; isActive?: boolean | null };

function pantryCategories(
  { id }: Household,
  user: User,
  { firstPurchases, isActive, ...page }: FirstPurchases & Page,
) {
  const wanted = categoriesOf(id).filter(
    category => isActive == null || Boolean(category.isActive) === isActive,
  );
  // Only who asks for purchases or their number pays for them.
  let contents: Map<number, number[]> | undefined;
  const idsIn = (category: PantryCategory) => {
    contents ??= categoryContents(id, wanted, chosenSortType(user));
    return contents.get(category.id) ?? [];
  };
  return connection(
    wanted.map(category => ({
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
    })),
    page,
  );
}

export const queries: Resolvers = {
  Query: {
    householdPantryCategories: (_, args: FirstPurchases & Page, context) =>
      pantryCategories(context.requireHousehold(), context.requireUser(), args),
    householdPurchases(_, { first, after, ...filter }, context) {
      const household = context.requireHousehold();
      // What is looked for among past purchases is not to be suggested elsewhere.
      if (!after && !filter.historyFilter) {
        recordSearch(context.requireUser(), 'PRODUCT', filter.searchTerm);
      }
      return householdPurchases(household, filter, { first, after });
    },
    householdPurchasesForPantryCategory(_, { categoryId, sortType, first, after }, context) {
      const category = categoryOf(context.requireHousehold().id, categoryId);
      return purchasesOfCategory(category, sortType, { first, after });
    },
    householdPurchasesForAllCoreIngredients(_, __, context) {
      const household = context.requireHousehold();
      return wholeList(
        ingredientsHeld(household, toleratedLevel(household, context.requireUser())),
      );
    },
    pantryMatches(_, { coreIngredientId }, context) {
      const household = context.requireHousehold();
      const level = toleratedLevel(household, context.requireUser());
      const matches = purchasesMatching(household, coreIngredientId, level);
      const rows = rowsInOrder<Purchase>(
        'purchases',
        matches.map(({ id }) => id),
      );
      return connection(rows.map((row, index) => ({ ...row, match: matches[index] })));
    },
    promptUpdatePantry: (_, __, context) => promptUpdatePantry(context.requireUser()),
    purchaseByProductId: (_, { productId }, context) =>
      purchaseInStock(context.requireHousehold().id, Number(productId)),
    purchaseByBarcodeUpc: (_, { barcodeUpc }, context) =>
      purchaseInStock(context.requireHousehold().id, productByBarcode(barcodeUpc)?.id),
    purchasesByProductIds(_, { productIds }, context) {
      const { id } = context.requireHousehold();
      const held = productIds.map((productId: string) => purchaseInStock(id, Number(productId)));
      return connection(held.filter(Boolean));
    },
    purchases(_, { ids, invoiceIds }, context) {
      const rows = all<Purchase>(
        `SELECT * FROM purchases WHERE householdId = ? AND (
           id IN (SELECT value FROM json_each(?)) OR invoiceId IN (SELECT value FROM json_each(?)))`,
        context.requireHousehold().id,
        JSON.stringify(ids.map(Number)),
        JSON.stringify((invoiceIds ?? []).map(Number)),
      );
      return connection(rows);
    },
    // Orders arrive with the store connections.
    purchasesForLastStoreConnectionInvoice(_, __, context) {
      context.requireUser();
      return connection([]);
    },
  },
};
