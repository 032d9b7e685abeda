import { completeSteps } from '../accounts/onboardingSteps.ts';
import { hasChangedSince } from '../core/changes/changes.ts';
import { unchangedSince } from '../core/changes/changeTimes.ts';
import { isForFormerHousehold, timeSeen } from '../core/changes/timeOfChange.ts';
import { column, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { rowsInOrder } from '../core/graphql/sortedConnection.ts';
import { inPortions } from '../core/processes/inPortions.ts';
import { CHANGED_SINCE, refuse } from '../core/refusals/errors.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { existingProduct } from '../products/productAccess.ts';
import { existingIngredient } from '../products/storedFoods.ts';
import {
  addCategory,
  categoriesOf,
  categoryOf,
  deleteCategory,
  editCategory,
  fileAlsoUnder,
  fileOnlyUnder,
  isFreezer,
  namedCategoryIds,
  orderCategories,
} from './categories.ts';
import { putInto, setExpirationDate, setFrozen } from './keeping.ts';
import { avoidedInMatch } from './matching.ts';
import { reassignPurchase } from './productOfPurchase.ts';
import { namedPurchaseIds, ownPurchaseIds, purchaseInStock, purchaseOf } from './purchaseAccess.ts';
import { changePurchases, deletePurchases } from './purchaseChanges.ts';
import { inCategories, purchaseIdsOfCategory } from './purchaseLists.ts';
import { boughtMessage, buyProducts, nothingBoughtMessage } from './purchases.ts';
import type { Purchase } from './tables.ts';

const LOOK_AGAIN = 'Your pantry has just changed. Please look again before you empty it.';

const TOO_MANY = 'These are too many purchases at once';

/** Each new quantity also changes until when the food keeps. */
const QUANTITIES_OF_PORTION = 500;

const deleteOwnPurchases = (ids: number[], user: User) =>
  deletePurchases(user.householdId, ownPurchaseIds(user, ids));

/** So many purchases are filed at once, each counted for each of its new categories. */
const PLACES_OF_PORTION = 10_000;

/** Each of them also gets another expiration date. */
const FROZEN_AT_ONCE = 200;

export const mutations = defineResolvers({
  Mutation: {
    createPurchase(_, { productId, boughtAgain }, context) {
      const user = context.requireUser();
      existingProduct(user, productId);
      const [id] = buyProducts(user, [productId], boughtAgain);
      return id ? { purchase: purchaseOf(user, id) } : { message: nothingBoughtMessage(1) };
    },
    createPurchases(_, { productIds, boughtAgain, categoryId }, context) {
      const user = context.requireUser();
      const purchaseIds = buyProducts(user, productIds ?? [], boughtAgain, context.changeTime);
      if (categoryId) putInto(categoryId, user, purchaseIds, context.changeTime);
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
    },
    deletePurchase(_, { purchaseList, fromHistory }, context) {
      const user = context.requireUser();
      const ids = ownPurchaseIds(user, purchaseList);
      const meant = column<number>(
        "SELECT id FROM purchases WHERE id IN ? AND (status <> 'IN_STOCK' OR NOT ?)",
        unchangedSince('purchases', ids, context.changeTime),
        Boolean(fromHistory),
      );
      if (ids.length > 0 && meant.length === 0) refuse(CHANGED_SINCE);
      return inPortions(context, meant, deleteOwnPurchases);
    },
    updatePurchase(_, args, context) {
      const user = context.requireUser();
      const { purchaseId, purchaseList, status, shownQuantity } = args;
      const quantity = args.availableQuantityFloat ?? args.availableQuantity;
      const ids = namedPurchaseIds(user, args);
      // Sent again after an interruption, a difference would count twice.
      if (shownQuantity != null && ids.length > QUANTITIES_OF_PORTION) refuse(TOO_MANY);
      const change = { status, quantity, shownQuantity };
      const { changeTime } = context;
      const answer = () => ({
        purchase: purchaseId ? purchaseOf(context.requireUser(), purchaseId) : null,
        purchaseList: purchaseList && rowsInOrder<Purchase>('purchases', ids),
      });
      const rest = inPortions(
        context,
        ids,
        (portion, member) =>
          changePurchases(member.householdId, ownPurchaseIds(member, portion), change, changeTime),
        quantity == null ? undefined : QUANTITIES_OF_PORTION,
      );
      return rest ? rest.then(answer) : answer();
    },
    updatePurchaseExpirationDate(_, { purchaseId, expirationDate }, context) {
      const user = context.requireUser();
      const purchase = setExpirationDate(user, purchaseId, expirationDate, context.changeTime);
      // Whoever has done it once needs no reminder that dates can be changed.
      completeSteps(user.id, ['UPDATE_EXPIRATION_DATE']);
      return { purchase };
    },
    updatePurchaseFrozenStatus: (_, { purchaseId, frozen }, context) => ({
      purchase: setFrozen(context.requireUser(), purchaseId, frozen, context.changeTime),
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
      const [condition, ...values] = purchaseCategoryFilter
        ? inCategories([purchaseCategoryFilter])
        : ['TRUE'];
      const inPantry = column<number>(
        `SELECT id FROM purchases
         WHERE householdId = ? AND status = 'IN_STOCK' AND recordedAt <= ? AND ${condition}`,
        id,
        context.changeTime.at,
        ...values,
      );
      // Sent again, it may itself be what has changed the pantry.
      const isFirst = inPantry.length > 0 && !context.isContinued;
      if (isFirst && hasChangedSince(id, 'pantry', seenChange)) refuse(LOOK_AGAIN);
      return inPortions(context, inPantry, (portion, user) =>
        changePurchases(user.householdId, ownPurchaseIds(user, portion), { status }),
      );
    },
    deleteAllPurchases(_, { categoryId, seenSecondsAgo }, context) {
      const user = context.requireUser();
      const id = user.householdId;
      const seen = timeSeen(context, seenSecondsAgo);
      // Before the user moved here, they saw none of these purchases but their own.
      const sawOnlyOwn = isForFormerHousehold(user, seen);
      const ids = categoryId
        ? purchaseIdsOfCategory(categoryOf(id, categoryId), user)
        : column<number>(
            "SELECT id FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'",
            id,
          );
      const shown = column<number>(
        'SELECT id FROM purchases WHERE id IN ? AND recordedAt <= ? AND (userId = ? OR NOT ?)',
        unchangedSince('purchases', ids, seen),
        seen.at,
        user.id,
        sawOnlyOwn,
      );
      return inPortions(context, shown, deleteOwnPurchases);
    },

    setPurchaseCategories(_, { categoryIds, shownCategoryIds, ...named }, context) {
      const user = context.requireUser();
      const { householdId } = user;
      const chosen = namedCategoryIds(householdId, categoryIds ?? []);
      const shown = shownCategoryIds?.map(Number);
      const freezer = categoriesOf(householdId).find(isFreezer)?.id ?? 0;
      const categories = chosen.filter(id => id !== freezer);
      // Versions before 2027 offered "Frozen" like the other categories.
      const areFrozen = chosen.includes(freezer) && !shown?.includes(freezer);
      const file = (portion: number[], member: User) => {
        const ids = ownPurchaseIds(member, portion);
        if (named.purchaseList) fileAlsoUnder(ids, categories);
        else for (const id of ids) fileOnlyUnder(id, categories, shown);
        if (areFrozen) putInto(String(freezer), member, ids, context.changeTime);
      };
      const most = areFrozen
        ? FROZEN_AT_ONCE
        : Math.ceil(PLACES_OF_PORTION / Math.max(1, categories.length));
      return inPortions(context, namedPurchaseIds(user, named), file, most);
    },
    addCategory(_, { seenSecondsAgo, ...category }, context) {
      const seen = timeSeen(context, seenSecondsAgo);
      return { categoryId: addCategory(context.requireUser().householdId, category, seen).id };
    },
    editCategory(_, { categoryId, name, position, isActive }, context) {
      const { householdId } = context.requireUser();
      editCategory(householdId, categoryId, { name, position, isActive }, context.changeTime);
    },
    deleteCategory(_, { categoryId }, context) {
      deleteCategory(context.requireUser().householdId, categoryId, context.changeTime);
    },
    editCategories(_, { orderedCategoriesIds, shownCategoriesIds }, context) {
      const order = { ordered: orderedCategoriesIds, shown: shownCategoriesIds };
      orderCategories(context.requireUser().householdId, order, context.changeTime);
    },

    setPreferredProduct(_, { coreIngredientId, preferredProductId }, context) {
      const { id } = context.requireHousehold();
      if (preferredProductId) {
        const ingredient = existingIngredient(coreIngredientId);
        const product = existingProduct(context.requireUser(), preferredProductId);
        const [avoided] = avoidedInMatch(context.requireUser(), product, ingredient.id);
        if (avoided) {
          refuse(`${product.productName} doesn’t fit what you avoid: ${avoided}`);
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
    },
  },
});
