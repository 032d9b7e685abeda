import { isTooLong, TEXT_TOO_LONG, userById } from '../accounts/accounts.ts';
import { wholeList } from '../core/connections.ts';
import { all, changeRow, one, run, transaction } from '../core/database.ts';
import { refused, success } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { notYet } from '../core/notYet.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { inCategories } from '../pantry/purchaseLists.ts';
import { productById } from '../products/productNodes.ts';
import { addItem, addProductsToList, listItemById } from './listItems.ts';
import type { ShoppingListItem } from './tables.ts';

export const resolvers = defineResolvers({
  Query: {
    ...notYet(
      'shoppingListRecipeItems',
      'recommendedShoppingListIngredients',
      'shouldTriggerTripCompleted',
    ),
    shoppingList(_, __, context) {
      const { id } = context.requireHousehold();
      const items = all<ShoppingListItem>(
        'SELECT * FROM shoppingListItems WHERE householdId = ? ORDER BY id DESC',
        id,
      );
      // A household has one list, so the list goes by the household's id.
      return {
        id,
        shoppinglistrecipeSet: { edges: [], totalCount: 0 },
        shoppingListItemsNotOnTheList: [],
        shoppinglistitemSet: { ...wholeList(items), totalCount: items.length },
      };
    },
    shoppingListProduct: (_, { productId }, context) =>
      one<ShoppingListItem>(
        'SELECT * FROM shoppingListItems WHERE householdId = ? AND productId = ?',
        context.requireHousehold().id,
        productId,
      ),
  },

  Mutation: {
    ...notYet(
      'checkUncheckShoppingListItems',
      'addRecipeToShoppingList',
      'addCoreIngredientShoppingListItem',
      'addSponsoredProductToShoppingList',
      'scanBarcodeAddToShoppingList',
      'deleteRecipeFromShoppingList',
      'createShoppingList',
      'editShoppingList',
      'createPurchasesFromShoppingList',
      'completeShoppingTrip',
    ),
    addProductsToShoppingList(_, args, context) {
      const user = context.requireUser();
      const { addAllPurchases, purchaseCategoryFilter } = args;
      const productIds = addAllPurchases
        ? productsInPantry(user.householdId, purchaseCategoryFilter)
        : (args.productIds ?? []).map(Number);
      const itemIds = addProductsToList(user, productIds);
      if (itemIds.length > 0) return { success: true, itemIds };
      const message =
        productIds.length === 1
          ? 'The product is already in your shopping list'
          : 'The products are already in your shopping list';
      return { success: false, message, itemIds };
    },
    addManualStringShoppingListItem(_, { manualString }, context) {
      const user = context.requireUser();
      const title = manualString.trim();
      if (!title) return refused('Write what you need');
      if (isTooLong(title)) return refused(TEXT_TOO_LONG);
      const known = one(
        'SELECT 1 FROM shoppingListItems WHERE householdId = ? AND title = ? COLLATE NOCASE',
        user.householdId,
        title,
      );
      if (known) return refused('The ingredient is already in your list');
      addItem(user, { title, itemType: 'MANUAL_STRING' });
      changed(user.householdId, 'list');
      return success;
    },
    updateShoppingListItems(_, { itemIds, title, quantity, onTheList }, context) {
      const { id: householdId } = context.requireHousehold();
      if (quantity != null && !(quantity > 0)) return refused('A quantity is more than 0');
      if (isTooLong(title)) return refused(TEXT_TOO_LONG);
      transaction(() => {
        for (const itemId of itemIds ?? []) {
          const item = listItemById(householdId, itemId);
          if (!item) continue;
          changeRow('shoppingListItems', item.id, {
            title: title?.trim() || undefined,
            quantity: quantity ?? undefined,
            onTheList: onTheList ?? undefined,
          });
        }
      });
      changed(householdId, 'list');
      return success;
    },
    deleteShoppingListItems(_, { itemIds }, context) {
      const { id } = context.requireHousehold();
      run(
        `DELETE FROM shoppingListItems
         WHERE householdId = ? AND id IN (SELECT value FROM json_each(?))`,
        id,
        JSON.stringify((itemIds ?? []).map(Number)),
      );
      changed(id, 'list');
      return success;
    },
  },

  ShoppingListItemNode: {
    // A deleted item isn't answered at all.
    deleted: () => false,
    product: item => productById(item.productId),
    user: ({ userId }) => userById(userId),
  },
});

function productsInPantry(householdId: number, categoryFilter?: string | null) {
  const [condition, ...values] = categoryFilter ? inCategories([categoryFilter]) : ['TRUE'];
  return all<{ productId: number }>(
    `SELECT DISTINCT productId FROM purchases
     WHERE householdId = ? AND status = 'IN_STOCK' AND ${condition}`,
    householdId,
    ...values,
  ).map(({ productId }) => productId);
}
