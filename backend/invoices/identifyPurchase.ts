import { run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound } from '../core/graphql/errors.ts';
import { purchaseOf } from '../pantry/purchaseAccess.ts';
import { changePurchases, reassignPurchase } from '../pantry/purchaseChanges.ts';
import { existingIngredient } from '../products/productChanges.ts';
import { findOrCreateProduct, showAsFood } from '../shopping/findOrCreateProduct.ts';

/**
 * Stores which food a purchase is. The household's product of that name keeps this food, also for
 * later receipts.
 */
export function identifyPurchase(user: User, purchaseId: string, ingredientId: string) {
  const purchase = purchaseOf(user, purchaseId);
  if (!purchase?.harvestedName) return notFound('Purchase');
  const ingredient = existingIngredient(ingredientId);
  const productId = findOrCreateProduct(user, { productName: purchase.harvestedName });
  run(
    `UPDATE products SET coreIngredientId = ?, categoryId = ?, foodIsChosen = 1
     WHERE id = ? AND publishedById NOT NULL`,
    ingredient.id,
    ingredient.defaultCategoryId,
    productId,
  );
  showAsFood(productId);
  reassignPurchase(user, purchase.id, productId);
  changePurchases(user.householdId, [purchase.id], { status: 'In Stock' });
}
