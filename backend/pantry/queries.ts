import { recordSearch } from '../accounts/searches.ts';
import { all } from '../core/database/database.ts';
import { connection, wholeList } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { rowsInOrder } from '../core/graphql/sortedConnection.ts';
import { idsOf } from '../core/refusals/ids.ts';
import { avoidedBy } from '../foods/aboutFood.ts';
import { seenBy } from '../invoices/invoices.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { categoriesOf, categoryOf } from './categories.ts';
import { withContents } from './categoryContents.ts';
import { ingredientsHeld, purchasesMatching, toleratedLevel } from './matching.ts';
import { openTo, purchaseInStock } from './purchaseAccess.ts';
import { householdPurchases, purchasesOfCategory } from './purchaseLists.ts';
import type { Purchase } from './tables.ts';
import { promptUpdatePantry } from './updatePrompt.ts';

export const queries = defineResolvers({
  Query: {
    householdPantryCategories(_, { firstPurchases, isActive, first, after }, context) {
      const user = context.requireUser();
      const wanted = categoriesOf(user.householdId).filter(
        category => isActive == null || Boolean(category.isActive) === isActive,
      );
      return connection(withContents(wanted, user, firstPurchases), { first, after });
    },
    householdPurchases(_, { first, after, ...filter }, context) {
      const user = context.requireUser();
      // Searches of the history are not recorded as recent searches.
      if (!after && !filter.historyFilter) recordSearch(context, 'PRODUCT', filter.searchTerm);
      return householdPurchases(context.requireHousehold(), user, filter, { first, after });
    },
    householdPurchasesForPantryCategory(_, { categoryId, sortType, first, after }, context) {
      const category = categoryOf(context.requireHousehold().id, categoryId);
      return purchasesOfCategory(category, context.requireUser(), sortType, { first, after });
    },
    householdPurchasesForAllCoreIngredients(_, __, context) {
      const user = context.requireUser();
      const household = context.requireHousehold();
      return wholeList(
        ingredientsHeld(user, household, toleratedLevel(household, user), avoidedBy(user)),
      );
    },
    pantryMatches(_, { coreIngredientId }, context) {
      const household = context.requireHousehold();
      const user = context.requireUser();
      const matches = purchasesMatching(
        household,
        coreIngredientId,
        toleratedLevel(household, user),
        avoidedBy(user),
      );
      const rows = rowsInOrder<Purchase>(
        'purchases',
        matches.map(({ id }) => id),
      );
      return connection(rows.map((row, index) => ({ ...row, match: matches[index] })));
    },
    promptUpdatePantry: (_, __, context) => promptUpdatePantry(context.requireUser()),
    purchaseByProductId: (_, { productId }, context) =>
      purchaseInStock(context.requireHousehold().id, Number(productId)),
    purchaseByBarcodeUpc(_, { barcodeUpc }, context) {
      const user = context.requireUser();
      return purchaseInStock(user.householdId, productByBarcode(user, barcodeUpc)?.id);
    },
    purchasesByProductIds(_, { productIds }, context) {
      const { id } = context.requireHousehold();
      const products = new Set(idsOf(productIds));
      const held = [...products].map(productId => purchaseInStock(id, productId));
      return connection(held.filter(purchase => purchase !== undefined));
    },
    purchases(_, { ids, invoiceIds }, context) {
      const user = context.requireUser();
      const rows = all<Purchase>`
        SELECT * FROM purchases WHERE ${openTo(user)} AND (
          id IN ${idsOf(ids)} OR invoiceId IN (
            SELECT id FROM invoices WHERE id IN ${idsOf(invoiceIds)} AND ${seenBy(user)}))`;
      return connection(rows);
    },
    purchasesForLastStoreConnectionInvoice(_, { storeConnectionId }, context) {
      const rows = all<Purchase>`
        SELECT * FROM purchases WHERE invoiceId = (
          SELECT id FROM invoices WHERE storeConnectionId = ${Number(storeConnectionId)}
            AND ${seenBy(context.requireUser())} AND NOT reviewed
          ORDER BY purchaseDate DESC, id DESC LIMIT 1)`;
      return connection(rows);
    },
  },
});
