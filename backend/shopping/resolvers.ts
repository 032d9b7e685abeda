import './memberMoves.ts';
import { userById } from '../accounts/accounts.ts';
import { wholeList } from '../core/connections.ts';
import { all, one, transaction } from '../core/database.ts';
import { outcome, refused, success } from '../core/errors.ts';
import { rowLoader } from '../core/loaders.ts';
import { madeOf } from '../core/madeEarlier.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { inCategories } from '../pantry/purchaseLists.ts';
import { existingIngredient } from '../products/productChanges.ts';
import { categoryById, ingredientById, productById, unitById } from '../products/productNodes.ts';
import type { Unit } from '../products/tables.ts';
import { knownRecipe } from '../recipes/recipeAccess.ts';
import { recipeById } from '../recipes/recipeNodes.ts';
import type { RecipeIngredient } from '../recipes/tables.ts';
import { existingStore, storeById } from '../stores/stores.ts';
import { addIngredientToList, addProductsToList, addTextToList } from './additions.ts';
import { findOrCreateProduct } from './findOrCreateProduct.ts';
import { deleteItems, editItems, tickItems } from './itemChanges.ts';
import { isRecipeOnList, listItems, recipeItems, recipesOnList } from './listItems.ts';
import { addRecipeToList, putOnList, takeRecipeOff } from './listRecipes.ts';
import { recommendedIngredients } from './recommendations.ts';
import type { ListItem } from './tables.ts';
import { buyItems, completeTrip, isTripOver, lastTripOf } from './trips.ts';

const recipeLineById = rowLoader<RecipeIngredient>('recipeIngredients');

const numbers = (ids?: (string | null)[] | null) => (ids ?? []).map(Number);

const itemList = (items: ListItem[]) => ({ ...wholeList(items), totalCount: items.length });

const addedOrKnown = ({ added, known }: { added: number[]; known: number[] }) =>
  added.length > 0
    ? { ...success, itemIds: added }
    : { ...refused('The ingredient is already in your list'), itemIds: known };

export const resolvers = defineResolvers({
  Query: {
    shoppingList(_, { id }, context) {
      const household = context.requireHousehold();
      // Each household has one list, whose id is that of the household.
      if (id && Number(id) !== household.id) return null;
      const items = listItems(household.id);
      const recipes = recipesOnList(household.id);
      return {
        id: household.id,
        completedAt: lastTripOf(household.id),
        store: storeById(household.preferredStoreId),
        shoppinglistrecipeSet: { ...wholeList(recipes), totalCount: recipes.length },
        shoppingListItemsNotOnTheList: items.filter(item => !item.onTheList),
        shoppinglistitemSet: itemList(items),
      };
    },
    shoppingListProduct: (_, { productId }, context) =>
      listItems(context.requireHousehold().id, 'onTheList AND productId = ?', productId ?? 0)[0],
    shoppingListRecipeItems: (_, { recipeId }, context) =>
      itemList(recipeItems(context.requireHousehold().id, Number(recipeId))),
    recommendedShoppingListIngredients(_, __, context) {
      context.follows.add('list').add('pantry');
      return wholeList(recommendedIngredients(context.requireUser()));
    },
    shouldTriggerTripCompleted: (_, __, context) => isTripOver(context.requireHousehold().id),
  },

  Mutation: {
    checkUncheckShoppingListItems(_, { itemIds, checked, updateAll, ...made }, context) {
      const ids = updateAll ? undefined : numbers(itemIds);
      tickItems(context.requireHousehold().id, ids, checked, madeOf(made));
      return success;
    },
    async addRecipeToShoppingList(_, { recipeId, recipeIngredientIdsToAdd, scaleFactor }, context) {
      const user = context.requireUser();
      await addRecipeToList(user, knownRecipe(user, recipeId), {
        lineIds: recipeIngredientIdsToAdd ? numbers(recipeIngredientIdsToAdd) : undefined,
        scaleFactor: scaleFactor ?? 1,
      });
      return success;
    },
    deleteRecipeFromShoppingList(_, { recipeId, ...made }, context) {
      takeRecipeOff(context.requireHousehold().id, Number(recipeId), madeOf(made));
      return success;
    },
    addCoreIngredientShoppingListItem(_, { ingredientId, quantity, useFlOz, ...made }, context) {
      const user = context.requireUser();
      const unit = useFlOz && one<Unit>("SELECT * FROM units WHERE name = 'fluid ounce'");
      const amount = {
        quantity: quantity && quantity > 0 ? quantity : null,
        unitId: unit ? unit.id : null,
      };
      return addedOrKnown(
        addIngredientToList(user, existingIngredient(ingredientId), amount, madeOf(made)),
      );
    },
    addManualStringShoppingListItem: (_, { manualString, ...made }, context) => {
      const user = context.requireUser();
      const answer = outcome(() => addedOrKnown(addTextToList(user, manualString, madeOf(made))));
      return { itemIds: [], ...answer };
    },
    addProductsToShoppingList(_, args, context) {
      const user = context.requireUser();
      const { addAllPurchases, purchaseCategoryFilter } = args;
      const productIds = addAllPurchases
        ? productsInPantry(user.householdId, purchaseCategoryFilter)
        : numbers(args.productIds);
      const { added, known } = addProductsToList(user, productIds);
      if (added.length > 0) return { ...success, itemIds: added };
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
      const ids = numbers(itemIds);
      const made = madeOf({ madeSecondsAgo, deviceUuid });
      return outcome(() =>
        transaction(() => {
          if (onTheList != null) putOnList(id, ids, onTheList, made);
          const isEdit = Object.values(edit).some(value => value != null);
          if (!isEdit || editItems(id, ids, edit, made)) return success;
          return refused('The item is no longer on your list');
        }),
      );
    },
    deleteShoppingListItems(_, { itemIds, ...made }, context) {
      deleteItems(context.requireHousehold().id, numbers(itemIds), madeOf(made));
      return success;
    },
    createPurchasesFromShoppingList(_, { storeId, slItemIds, skipTrip }, context) {
      const user = context.requireUser();
      const itemIds = numbers(slItemIds);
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
        itemIds: numbers(slItemIds),
        storeId: storeIfGiven(storeId)?.id,
      });
      return success;
    },
  },

  ShoppingListRecipeNode: {
    recipe: ({ recipeId }) => recipeById(recipeId),
  },
  ShoppingListItemNode: {
    // Items whose recipe was deleted are answered as typed texts.
    itemType: ({ itemType, recipeId }) =>
      itemType === 'RECIPE' && !recipeId ? 'MANUAL_STRING' : itemType,
    group: ({ id, coreIngredientId, groupGramsOrMl }) =>
      coreIngredientId
        ? {
            // The items of a plan's own list have negative ids, so that they aren't grouped with
            // those of the household's list.
            id: id < 0 ? -coreIngredientId : coreIngredientId,
            quantityInGramsOrMl: groupGramsOrMl,
            coreIngredient: () => ingredientById(coreIngredientId),
          }
        : null,
    unit: ({ unitId }) => unitById(unitId),
    user: ({ userId }) => userById(userId),
    coreIngredient: ({ coreIngredientId }) => ingredientById(coreIngredientId),
    product: ({ productId }) => productById(productId),
    recipeIngredient: ({ recipeIngredientId }) => recipeLineById(recipeIngredientId),
    category: ({ shownCategoryId }) => categoryById(shownCategoryId),
  },
  RecipeNode: {
    isOnShoppingList: ({ id }, _, { user }) =>
      Boolean(user && isRecipeOnList(user.householdId, id)),
  },
  RecipeIngredientNode: {
    recipe: ({ recipeId }) => recipeById(recipeId),
  },
});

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
