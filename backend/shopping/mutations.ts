import { isForFormerHousehold, timeOfChange } from '../core/changes/timeOfChange.ts';
import { all, one, transaction } from '../core/database/database.ts';
import type { Context } from '../core/graphql/context.ts';
import { CHANGED_SINCE, MOVED_SINCE, outcome, refused, success } from '../core/graphql/errors.ts';
import { idsOf } from '../core/graphql/ids.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { inCategories } from '../pantry/purchaseLists.ts';
import { existingIngredient } from '../products/productChanges.ts';
import type { Unit } from '../products/tables.ts';
import { knownRecipe } from '../recipes/recipeAccess.ts';
import { existingStore } from '../stores/stores.ts';
import { addIngredientToList, addProductsToList, addTextToList } from './additions.ts';
import { findOrCreateProduct } from './findOrCreateProduct.ts';
import { deleteItems, editItems, tickItems } from './itemChanges.ts';
import { listItemsByIds } from './listItems.ts';
import { addRecipeToList, putOnList, takeRecipeOff } from './listRecipes.ts';
import { buyItems, completeTrip } from './trips.ts';

const addedOrKnown = ({ added, known }: { added: number[]; known: number[] }) =>
  added.length > 0
    ? { ...success, itemIds: added }
    : { ...refused('The ingredient is already in your list'), itemIds: known };

const storeIfGiven = (id?: string | null) => (id ? existingStore(id) : null);

function productsInPantry(householdId: number, categoryFilter?: string | null) {
  const [condition, ...values] = categoryFilter ? inCategories([categoryFilter]) : ['TRUE'];
  return all<{ productId: number }>(
    `SELECT DISTINCT productId FROM purchases
     WHERE householdId = ? AND status = 'IN_STOCK' AND ${condition}`,
    householdId,
    ...values,
  ).map(({ productId }) => productId);
}

/** Without ids, the answer is about the whole list. */
type NamedItems = { success: boolean; message?: string; itemIds?: number[] };

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    ShoppingListItemsPayload: NamedItems;
    AddToShoppingListPayload: NamedItems;
  }
}

const namedItems = ({ itemIds }: NamedItems, _: unknown, context: Context) =>
  listItemsByIds(context.requireHousehold().id, itemIds);

export const mutations = defineResolvers({
  ShoppingListItemsPayload: { items: namedItems },
  AddToShoppingListPayload: { items: namedItems },
  Mutation: {
    checkUncheckShoppingListItems(_, { itemIds, checked, updateAll, ...made }, context) {
      const { id } = context.requireHousehold();
      const ids = updateAll ? undefined : idsOf(itemIds);
      const isDone = tickItems(id, ids, checked, timeOfChange(made));
      return { ...(isDone ? success : refused(CHANGED_SINCE)), itemIds: ids };
    },
    addRecipeToShoppingList(_, { recipeId, recipeIngredientIdsToAdd, scaleFactor }, context) {
      const user = context.requireUser();
      addRecipeToList(user, knownRecipe(user, recipeId), {
        lineIds: recipeIngredientIdsToAdd ? idsOf(recipeIngredientIdsToAdd) : undefined,
        scaleFactor: scaleFactor ?? 1,
      });
      return success;
    },
    deleteRecipeFromShoppingList(_, { recipeId, ...made }, context) {
      const user = context.requireUser();
      const changeTime = timeOfChange(made);
      if (isForFormerHousehold(user, changeTime)) return refused(MOVED_SINCE);
      takeRecipeOff(user.householdId, Number(recipeId), changeTime);
      return success;
    },
    addCoreIngredientShoppingListItem(_, { ingredientId, quantity, useFlOz, ...made }, context) {
      const user = context.requireUser();
      const unit = useFlOz && one<Unit>("SELECT * FROM units WHERE name = 'fluid ounce'");
      const details = {
        temporaryId: made.temporaryId ?? null,
        quantity: quantity && quantity > 0 ? quantity : null,
        unitId: unit ? unit.id : null,
      };
      return addedOrKnown(
        addIngredientToList(user, existingIngredient(ingredientId), details, timeOfChange(made)),
      );
    },
    addManualStringShoppingListItem: (_, { manualString, ...made }, context) => {
      const user = context.requireUser();
      const answer = outcome(() =>
        addedOrKnown(addTextToList(user, manualString, timeOfChange(made), made.temporaryId)),
      );
      return { itemIds: [], ...answer };
    },
    addProductsToShoppingList(_, args, context) {
      const user = context.requireUser();
      const { addAllPurchases, purchaseCategoryFilter } = args;
      const productIds = addAllPurchases
        ? productsInPantry(user.householdId, purchaseCategoryFilter)
        : idsOf(args.productIds);
      const { added, known } = addProductsToList(user, productIds, timeOfChange(args));
      if (added.length > 0) return { ...success, itemIds: [...added, ...known] };
      const message =
        productIds.length === 1
          ? 'The product is already in your shopping list'
          : 'The products are already in your shopping list';
      return { ...refused(message), itemIds: known };
    },
    addSponsoredProductToShoppingList(_, ad, context) {
      const user = context.requireUser();
      return outcome(() => {
        const productId = findOrCreateProduct(user, {
          productName: ad.productName ?? '',
          brand: ad.productBrand,
          upc: ad.productUpc,
          picture: ad.productImageUrl,
        });
        return addProductsToList(user, [productId]).added.length > 0
          ? success
          : refused('The products are already in your shopping list');
      });
    },
    updateShoppingListItems(
      _,
      { itemIds, onTheList, madeSecondsAgo, deviceUuid, ...edit },
      context,
    ) {
      const { id } = context.requireHousehold();
      const ids = idsOf(itemIds);
      const made = timeOfChange({ madeSecondsAgo, deviceUuid });
      const answer = outcome(() =>
        transaction(() => {
          if (onTheList != null) putOnList(id, ids, onTheList, made);
          const isEdit = Object.values(edit).some(value => value != null);
          const result = isEdit ? editItems(id, ids, edit, made) : 'done';
          if (result === 'deleted') return refused('The item is no longer on your list');
          return result === 'done' ? success : refused(CHANGED_SINCE);
        }),
      );
      return { ...answer, itemIds: ids };
    },
    deleteShoppingListItems(_, { itemIds, ...made }, context) {
      deleteItems(context.requireHousehold().id, idsOf(itemIds), timeOfChange(made));
      return success;
    },
    createPurchasesFromShoppingList(_, { storeId, slItemIds, skipTrip }, context) {
      const user = context.requireUser();
      const itemIds = idsOf(slItemIds);
      const purchaseIds = buyItems(user, {
        itemIds,
        store: storeIfGiven(storeId),
        // A request without items always ends the household's own shopping trip.
        skipTrip: Boolean(skipTrip) && itemIds.length > 0,
      });
      return purchaseIds.length > 0
        ? { ...success, purchaseIds }
        : { ...refused('The products are already in your pantry'), purchaseIds };
    },
    completeShoppingTrip(_, { confirmed, storeId, slItemIds }, context) {
      completeTrip(context.requireHousehold().id, {
        isConfirmed: confirmed ?? false,
        itemIds: idsOf(slItemIds),
        storeId: storeIfGiven(storeId)?.id,
      });
      return success;
    },
  },
});
