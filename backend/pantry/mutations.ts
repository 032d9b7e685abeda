import { completeSteps } from '../accounts/onboardingSteps.ts';
import { hasChangedSince } from '../core/changes/changes.ts';
import { unchangedSince } from '../core/changes/changeTimes.ts';
import { householdChange } from '../core/changes/householdChange.ts';
import { isForFormerHousehold, timeOfChange } from '../core/changes/timeOfChange.ts';
import { column, run } from '../core/database/database.ts';
import { rowsInOrder } from '../core/database/sortedConnection.ts';
import { changed } from '../core/events.ts';
import { CHANGED_SINCE, refused, success } from '../core/graphql/errors.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { existingProduct } from '../products/productAccess.ts';
import { existingIngredient } from '../products/productChanges.ts';
import {
  addCategory,
  categoryOf,
  deleteCategory,
  editCategory,
  fileAlsoUnder,
  fileOnlyUnder,
  namedCategoryIds,
  orderCategories,
} from './categories.ts';
import { avoidedInMatch } from './matching.ts';
import { namedPurchaseIds, ownPurchaseIds, purchaseInStock, purchaseOf } from './purchaseAccess.ts';
import {
  changePurchases,
  deletePurchases,
  reassignPurchase,
  setExpirationDate,
  setFrozen,
} from './purchaseChanges.ts';
import { inCategories, purchaseIdsOfCategory } from './purchaseLists.ts';
import { boughtMessage, buyProducts, nothingBoughtMessage } from './purchases.ts';
import type { Purchase } from './tables.ts';

const LOOK_AGAIN = 'Your pantry has just changed. Please look again before you empty it.';

export const mutations = defineResolvers({
  Mutation: {
    createPurchase(_, { productId, boughtAgain }, context) {
      const user = context.requireUser();
      existingProduct(user, productId);
      const [id] = buyProducts(user, [productId], boughtAgain);
      return id ? { purchase: purchaseOf(user, id) } : { message: nothingBoughtMessage(1) };
    },
    createPurchases(_, { productIds, boughtAgain, ...made }, context) {
      const user = context.requireUser();
      const purchaseIds = buyProducts(user, productIds ?? [], boughtAgain, timeOfChange(made));
      const added = purchaseIds.length > 0;
      const message = added
        ? boughtMessage(purchaseIds.length)
        : nothingBoughtMessage(productIds?.length ?? 0);
      const purchases = (productIds ?? []).flatMap(
        id => purchaseInStock(user.householdId, Number(id)) ?? [],
      );
      return { purchaseIds, added, message, purchases };
    },
    selectProductsMutation(_, { products }, context) {
      buyProducts(context.requireUser(), products ?? []);
      return success;
    },
    deletePurchase(_, { purchaseList, ...made }, context) {
      const user = context.requireUser();
      const ids = ownPurchaseIds(user, purchaseList);
      const meant = unchangedSince('purchases', ids, timeOfChange(made));
      deletePurchases(user.householdId, meant);
      return ids.length > 0 && meant.length === 0 ? refused(CHANGED_SINCE) : success;
    },
    updatePurchase(_, args, context) {
      const user = context.requireUser();
      const { purchaseId, purchaseList, status, shownQuantity } = args;
      const quantity = args.availableQuantityFloat ?? args.availableQuantity;
      const ids = namedPurchaseIds(user, args);
      const change = { status, quantity, shownQuantity };
      changePurchases(user.householdId, ids, change, timeOfChange(args));
      return {
        purchase: purchaseId ? purchaseOf(user, purchaseId) : null,
        purchaseList: purchaseList && rowsInOrder<Purchase>('purchases', ids),
      };
    },
    updatePurchaseExpirationDate(_, { purchaseId, expirationDate, ...made }, context) {
      const user = context.requireUser();
      const purchase = setExpirationDate(user, purchaseId, expirationDate, timeOfChange(made));
      // Who has done it once needs no reminder that dates can be changed.
      completeSteps(user.id, ['UPDATE_EXPIRATION_DATE']);
      return { purchase };
    },
    updatePurchaseFrozenStatus: (_, { purchaseId, frozen, ...made }, context) => ({
      purchase: setFrozen(context.requireUser(), purchaseId, frozen, timeOfChange(made)),
    }),
    editPurchaseMutation(_, { purchaseId, productId, barcodeUpc }, context) {
      const user = context.requireUser();
      const chosen = productId
        ? existingProduct(user, productId)
        : productByBarcode(user, barcodeUpc ?? '');
      if (!chosen) return { message: 'No product has this barcode' };
      return { purchase: reassignPurchase(user, purchaseId, chosen.id) };
    },
    updateAllPurchases(_, { status, purchaseCategoryFilter, seenChange }, context) {
      const { id } = context.requireHousehold();
      if (hasChangedSince(id, 'pantry', seenChange)) return refused(LOOK_AGAIN);
      const [condition, ...values] = purchaseCategoryFilter
        ? inCategories([purchaseCategoryFilter])
        : ['TRUE'];
      const inPantry = column<number>(
        `SELECT id FROM purchases WHERE householdId = ? AND status = 'IN_STOCK' AND ${condition}`,
        id,
        ...values,
      );
      changePurchases(id, inPantry, { status });
      return success;
    },
    deleteAllPurchases(_, { categoryId, seenSecondsAgo, deviceUuid }, context) {
      const user = context.requireUser();
      const id = user.householdId;
      const seen = timeOfChange({ madeSecondsAgo: seenSecondsAgo, deviceUuid });
      // In the former household, users saw only those of these purchases that they brought along.
      const sawOnlyOwn = isForFormerHousehold(user, seen);
      const ids = categoryId
        ? purchaseIdsOfCategory(categoryOf(id, categoryId), user)
        : column<number>(
            "SELECT id FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'",
            id,
          );
      const shown = rowsInOrder<Purchase>('purchases', unchangedSince('purchases', ids, seen))
        .filter(
          ({ recordedAt, userId }) => recordedAt <= seen.at && (!sawOnlyOwn || userId === user.id),
        )
        .map(purchase => purchase.id);
      deletePurchases(id, shown);
      return success;
    },

    setPurchaseCategories: (_, { categoryIds, shownCategoryIds, ...named }, context) =>
      householdChange(context, 'pantry', user => {
        const categories = namedCategoryIds(user.householdId, categoryIds ?? []);
        const purchases = namedPurchaseIds(user, named);
        if (named.purchaseList) fileAlsoUnder(purchases, categories);
        else
          for (const id of purchases) fileOnlyUnder(id, categories, shownCategoryIds?.map(Number));
      }),
    addCategory: (_, { seenSecondsAgo, ...category }, context) =>
      householdChange(context, 'pantry', ({ householdId }) => {
        const seen = timeOfChange({ madeSecondsAgo: seenSecondsAgo });
        return { categoryId: addCategory(householdId, category, seen).id };
      }),
    editCategory(_, { categoryId, madeSecondsAgo, deviceUuid, ...changes }, context) {
      const changeTime = timeOfChange({ madeSecondsAgo, deviceUuid });
      return householdChange(context, 'pantry', ({ householdId }) =>
        editCategory(householdId, categoryId, changes, changeTime),
      );
    },
    deleteCategory: (_, { categoryId, ...made }, context) =>
      householdChange(context, 'pantry', ({ householdId }) =>
        deleteCategory(householdId, categoryId, timeOfChange(made)),
      ),
    editCategories(_, { orderedCategoriesIds, shownCategoriesIds, ...made }, context) {
      const order = { ordered: orderedCategoriesIds, shown: shownCategoriesIds };
      return householdChange(context, 'pantry', ({ householdId }) =>
        orderCategories(householdId, order, timeOfChange(made)),
      );
    },

    setPreferredProduct(_, { coreIngredientId, preferredProductId }, context) {
      const { id } = context.requireHousehold();
      if (preferredProductId) {
        const ingredient = existingIngredient(coreIngredientId);
        const product = existingProduct(context.requireUser(), preferredProductId);
        const [avoided] = avoidedInMatch(context.requireUser(), product, ingredient.id);
        if (avoided) {
          return refused(`${product.productName} doesn’t fit what you avoid: ${avoided}`);
        }
        run(
          'REPLACE INTO preferredProducts (householdId, ingredientId, productId) VALUES (?, ?, ?)',
          id,
          ingredient.id,
          product.id,
        );
      } else {
        run(
          'DELETE FROM preferredProducts WHERE householdId = ? AND ingredientId = ?',
          id,
          coreIngredientId,
        );
      }
      changed(id, 'pantry');
      return success;
    },
  },
});
