import { addRow, all, changeRow, one, run } from '../core/database.ts';
import { factsOf } from './foods.ts';
import { nutrientId } from './nutrients.ts';
import { servingOf } from './servings.ts';

type Contents = {
  productName: string;
  food: string;
  quantityInGramsOrMl: number | null;
};

/**
 * Stores the size and the nutrients of a product's serving, which depend on its title: "Reduced Fat
 * Milk" has fewer calories than milk.
 */
function tellNutrition(productId: number) {
  const product = one<Contents>(
    `SELECT productName, lower(name) AS food, quantityInGramsOrMl
     FROM products JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE products.id = ?`,
    productId,
  );
  const facts = product && factsOf(product.food, product.productName);
  if (!facts) return;
  const grams = servingOf(product.food, product.productName);
  const quantity = product.quantityInGramsOrMl;
  const servings = quantity && Math.max(1, Math.round(quantity / grams));
  changeRow('products', productId, {
    servingSize: grams,
    servingSizeInGrams: grams,
    servings,
    servingsPerContainer: servings,
  });
  run('DELETE FROM productNutrients WHERE productId = ?', productId);
  for (const [name, amount] of Object.entries(facts.in100Grams)) {
    // Calories are known to one, sodium to a milligram, and the others to a hundredth of a gram.
    const steps = name === 'Calories' ? 1 : name === 'Sodium' ? 1000 : 100;
    const value = Math.round((amount * grams * steps) / 100) / steps;
    addRow('productNutrients', { productId, nutrientId: nutrientId(name), value });
  }
}

/** Used for the products that come with the application. */
export function tellNutritionOfAll() {
  const products = all<{ id: number }>(
    'SELECT id FROM products WHERE publishedById IS NULL AND coreIngredientId NOT NULL',
  );
  for (const { id } of products) tellNutrition(id);
}
