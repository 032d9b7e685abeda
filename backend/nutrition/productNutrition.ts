import { addRow, all, changeRow, one, run } from '../core/database.ts';
import { factsOf } from './foods.ts';
import { nutrientId } from './nutrients.ts';

type Contents = {
  productName: string;
  food: string;
  servingSizeInGrams: number | null;
  quantityInGramsOrMl: number | null;
};

/**
 * Stores the size and the nutrients of a product's serving, which depend on its title: "Reduced Fat
 * Milk" has fewer calories than milk. For a generic product, the serving has the size that is usual
 * for products of this food.
 */
function tellNutrition(productId: number) {
  const product = one<Contents>(
    `SELECT productName, lower(name) AS food, quantityInGramsOrMl,
       coalesce(servingSizeInGrams, (SELECT servingSizeInGrams FROM products
         WHERE coreIngredientId = coreIngredients.id AND NOT isDefault AND publishedById IS NULL)) AS servingSizeInGrams
     FROM products JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE products.id = ?`,
    productId,
  );
  const facts = product && factsOf(product.food, product.productName);
  if (!facts) return;
  const grams = facts.measures.serving ?? product.servingSizeInGrams ?? facts.measures.piece;
  if (!grams) return;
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
    const inServing = (amount * grams) / 100;
    // Nobody knows a tenth of a calorie.
    const value = name === 'Calories' ? Math.round(inServing) : Math.round(inServing * 100) / 100;
    addRow('productNutrients', { productId, nutrientId: nutrientId(name), value });
  }
}

/** Used for the products that come with the application. */
export function tellNutritionOfAll() {
  const products = all<{ id: number }>(
    'SELECT id FROM products WHERE publishedById IS NULL AND coreIngredientId NOT NULL ORDER BY isDefault',
  );
  for (const { id } of products) tellNutrition(id);
}
