import { connection } from '../core/connections.ts';
import { childLoader, rowLoader } from '../core/loaders.ts';
import type { Resolvers } from '../core/schema.ts';
import { ingredientById, productById } from '../products/productNodes.ts';
import { withContents } from './categoryContents.ts';
import type { IngredientHeld, PurchaseMatch } from './matching.ts';
import { purchaseById } from './purchases.ts';
import type { PantryCategory, Purchase } from './tables.ts';

const storeById = rowLoader('stores');

const categoriesOfPurchase = childLoader<PantryCategory>(
  `SELECT pantryCategories.*, purchaseId AS ownerId
   FROM filedPurchases JOIN pantryCategories ON pantryCategories.id = categoryId
   WHERE purchaseId IN (SELECT value FROM json_each(?)) ORDER BY position`,
);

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
};
