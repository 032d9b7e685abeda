import { changeRow } from '../core/database/database.ts';
import type { Context } from '../core/graphql/context.ts';
import { notFound } from '../core/refusals/errors.ts';
import { reassignPurchase } from '../pantry/productOfPurchase.ts';
import { purchaseOf } from '../pantry/purchaseAccess.ts';
import { changePurchases } from '../pantry/purchaseChanges.ts';
import { existingProduct, isOpenToAll } from '../products/productAccess.ts';
import { ownProductId } from '../products/productChanges.ts';
import { existingIngredient } from '../products/storedFoods.ts';
import { findOrCreateProduct, showAsFood } from '../shopping/findOrCreateProduct.ts';

/**
 * Stores which food a purchase is. The household's product of that name keeps this food, also for
 * later receipts.
 */
export function identifyPurchase(context: Context, purchaseId: string, ingredientId: string) {
  const user = context.requireUser();
  const purchase = purchaseOf(user, purchaseId);
  if (!purchase?.harvestedName) return notFound('Purchase');
  const ingredient = existingIngredient(ingredientId);
  const named = findOrCreateProduct(user, { productName: purchase.harvestedName });
  const product = existingProduct(user, named);
  const comesWithApplication = isOpenToAll(product) && !product.isLookedUp;
  const productId = comesWithApplication ? product.id : ownProductId(user, product);
  if (!comesWithApplication) {
    const { id: coreIngredientId, defaultCategoryId: categoryId } = ingredient;
    changeRow('products', productId, { coreIngredientId, categoryId, foodIsChosen: true });
    showAsFood(productId);
  }
  reassignPurchase(user, purchase.id, productId);
  changePurchases(user.householdId, [purchase.id], { status: 'In Stock' });
}
