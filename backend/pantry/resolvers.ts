import { connection, type Page } from '../core/connections.ts';
import type { Household } from '../core/context.ts';
import { all, one, run, transaction } from '../core/database.ts';
import { notFound, outcome } from '../core/errors.ts';
import { childLoader, rowLoader } from '../core/loaders.ts';
import type { Resolvers } from '../core/schema.ts';
import { rowsInOrder } from '../core/sortedConnection.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { productById } from '../products/productNodes.ts';
import type { CoreIngredient } from '../products/tables.ts';
import {
  addCategory,
  type CategoryChange,
  categoriesOf,
  categoryOf,
  deleteCategory,
  editCategory,
  fileAlsoUnder,
  fileOnlyUnder,
  orderCategories,
} from './categories.ts';
import {
  type IngredientHeld,
  ingredientsHeld,
  type PurchaseMatch,
  purchasesMatching,
  toleratedLevel,
} from './matching.ts';
import {
  categoryContents,
  householdPurchases,
  inCategories,
  purchaseIdsOfCategory,
  purchasesOfCategory,
} from './purchaseLists.ts';
import {
  announcePantry,
  buyProducts,
  changePurchases,
  deletePurchases,
  nothingBought,
  ownPurchaseIds,
  purchaseInStock,
  purchaseOf,
  reassignPurchase,
  setExpirationDate,
  setFrozen,
} from './purchases.ts';
import type { PantryCategory, Purchase } from './tables.ts';
import { promptUpdatePantry } from './updatePrompt.ts';

const purchaseById = rowLoader<Purchase>('purchases');
const storeById = rowLoader('stores');
const ingredientById = rowLoader<CoreIngredient>('coreIngredients');

const categoriesOfPurchase = childLoader<PantryCategory>(
  `SELECT pantryCategories.*, purchaseId AS ownerId
   FROM filedPurchases JOIN pantryCategories ON pantryCategories.id = categoryId
   WHERE purchaseId IN (SELECT value FROM json_each(?)) ORDER BY position`,
);

type FirstPurchases = { firstPurchases?: number | null; isActive?: boolean | null };

function pantryCategories(
  { id }: Household,
  { firstPurchases, isActive, ...page }: FirstPurchases & Page,
) {
  const wanted = categoriesOf(id).filter(
    category => isActive == null || Boolean(category.isActive) === isActive,
  );
  // Only who asks for purchases or their number pays for them.
  let contents: Map<number, number[]> | undefined;
  const idsIn = (category: PantryCategory) => {
    contents ??= categoryContents(id, wanted);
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

const success = { success: true };

export const resolvers: Resolvers = {
  Query: {
    householdPantryCategories: (_, args: FirstPurchases & Page, context) =>
      pantryCategories(context.requireHousehold(), args),
    householdPurchases: (_, { first, after, ...filter }, context) =>
      householdPurchases(context.requireHousehold(), filter, { first, after }),
    householdPurchasesForPantryCategory(_, { categoryId, sortType, first, after }, context) {
      const category = categoryOf(context.requireHousehold().id, categoryId);
      return purchasesOfCategory(category, sortType, { first, after });
    },
    householdPurchasesForAllCoreIngredients(_, __, context) {
      const household = context.requireHousehold();
      const held = ingredientsHeld(household, toleratedLevel(household, context.requireUser()));
      return { edges: held.map(node => ({ node })) };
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
    promptUpdatePantry: (_, __, context) => promptUpdatePantry(context.requireHousehold().id),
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

  Mutation: {
    createPurchase(_, { productId }, context) {
      const [id] = buyProducts(context.requireUser(), [productId]);
      return id ? { purchase: purchaseById(id) } : { message: nothingBought(1) };
    },
    createPurchases(_, { productIds }, context) {
      const purchaseIds = buyProducts(context.requireUser(), productIds ?? []);
      const added = purchaseIds.length > 0;
      return { purchaseIds, added, message: added ? null : nothingBought(productIds?.length ?? 0) };
    },
    deletePurchase(_, { purchaseList }, context) {
      const { id } = context.requireHousehold();
      deletePurchases(id, ownPurchaseIds(id, purchaseList));
      return success;
    },
    updatePurchase(_, args, context) {
      const { id } = context.requireHousehold();
      const { purchaseId, purchaseList, status, availableQuantity, availableQuantityFloat } = args;
      const ids = ownPurchaseIds(id, purchaseList ?? [purchaseId]);
      if (ids.length === 0) notFound('Purchase');
      changePurchases(id, ids, { status, quantity: availableQuantityFloat ?? availableQuantity });
      return {
        purchase: purchaseId && purchaseOf(id, purchaseId),
        purchaseList: purchaseList && rowsInOrder('purchases', ids),
      };
    },
    updatePurchaseExpirationDate: (_, { purchaseId, expirationDate }, context) => ({
      purchase: setExpirationDate(context.requireHousehold().id, purchaseId, expirationDate),
    }),
    updatePurchaseFrozenStatus: (_, { purchaseId, frozen }, context) => ({
      purchase: setFrozen(context.requireHousehold().id, purchaseId, frozen),
    }),
    editPurchaseMutation(_, { purchaseId, productId, barcodeUpc }, context) {
      const { id } = context.requireHousehold();
      const chosen = productId ? Number(productId) : productByBarcode(barcodeUpc ?? '')?.id;
      if (!chosen) return { message: 'No product has this barcode' };
      return { purchase: reassignPurchase(id, purchaseId, chosen) };
    },
    consumePurchaseByProduct(_, { productId }, context) {
      const { id } = context.requireHousehold();
      const purchase = purchaseInStock(id, productId);
      if (!purchase) return { success: false, message: 'The product is not in your pantry' };
      changePurchases(id, [purchase.id], { status: 'Consumed' });
      return success;
    },
    updateAllPurchases(_, { status, purchaseCategoryFilter }, context) {
      const { id } = context.requireHousehold();
      const [condition, ...values] = purchaseCategoryFilter
        ? inCategories([purchaseCategoryFilter])
        : ['TRUE'];
      const inPantry = all<{ id: number }>(
        `SELECT id FROM purchases WHERE householdId = ? AND status = 'IN_STOCK' AND ${condition}`,
        id,
        ...values,
      );
      changePurchases(
        id,
        inPantry.map(purchase => purchase.id),
        { status },
      );
      return success;
    },
    deleteAllPurchases(_, { categoryId }, context) {
      const { id } = context.requireHousehold();
      if (categoryId) deletePurchases(id, purchaseIdsOfCategory(categoryOf(id, categoryId)));
      else {
        run("DELETE FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'", id);
        announcePantry(id);
      }
      return success;
    },

    setPurchaseCategories(_, { purchaseId, purchaseList, categoryIds }, context) {
      const { id } = context.requireHousehold();
      const categories = (categoryIds ?? []).map(
        (categoryId: string) => categoryOf(id, categoryId).id,
      );
      const purchases = ownPurchaseIds(id, purchaseList ?? [purchaseId]);
      if (purchaseList) fileAlsoUnder(purchases, categories);
      else for (const purchase of purchases) fileOnlyUnder(purchase, categories);
      announcePantry(id);
      return success;
    },
    addCategory: (_, change: CategoryChange, context) =>
      changeCategories(context.requireHousehold().id, id => addCategory(id, change)),
    editCategory: (_, { categoryId, ...change }, context) =>
      changeCategories(context.requireHousehold().id, id => editCategory(id, categoryId, change)),
    deleteCategory: (_, { categoryId }, context) =>
      changeCategories(context.requireHousehold().id, id => deleteCategory(id, categoryId)),
    editCategories: (_, { orderedCategoriesIds }, context) =>
      changeCategories(context.requireHousehold().id, id =>
        orderCategories(id, orderedCategoriesIds ?? []),
      ),

    setPreferredProduct(_, { coreIngredientId, preferredProductId }, context) {
      const { id } = context.requireHousehold();
      run(
        'DELETE FROM preferredProducts WHERE householdId = ? AND ingredientId = ?',
        id,
        coreIngredientId,
      );
      if (preferredProductId) {
        run(
          'INSERT INTO preferredProducts (householdId, ingredientId, productId) VALUES (?, ?, ?)',
          id,
          coreIngredientId,
          preferredProductId,
        );
      }
      announcePantry(id);
      return success;
    },
    checkForNewPurchasesMutation(_, __, context) {
      context.requireUser();
      return success;
    },
  },

  PurchaseNode: {
    product: (purchase: Purchase) => productById(purchase.productId),
    store: (purchase: Purchase) => storeById(purchase.storeId),
    pantrycategorySet: async (purchase: Purchase) =>
      connection(await categoriesOfPurchase(purchase.id)),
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
    pantryCount: ({ id }: Household) =>
      one<{ total: number }>(
        "SELECT count(*) AS total FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'",
        id,
      )?.total,
    coreIngredientCount: ({ id }: Household) =>
      one<{ total: number }>(
        'SELECT count(DISTINCT coreIngredientId) AS total FROM stock WHERE householdId = ?',
        id,
      )?.total,
  },
};

const changeCategories = (householdId: number, change: (householdId: number) => void) =>
  outcome(() => {
    transaction(() => change(householdId));
    announcePantry(householdId);
  });
