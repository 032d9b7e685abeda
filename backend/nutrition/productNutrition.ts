import { addRow, changeRow, column, one, run } from '../core/database/database.ts';
import { servingsIn } from '../products/productDetails.ts';
import type { Product } from '../products/tables.ts';
import { factsOf } from './foods.ts';
import { type Amounts, nutrientId } from './nutrients.ts';
import { servingOf } from './servings.ts';

type Contents = {
  id: number;
  productName: string;
  food: string;
  quantityInGramsOrMl: number | null;
};

type Nutrition = {
  /** The weight or volume of a serving. */
  grams: number;
  in100Grams: Amounts;
};

/** Stores the size and the nutrients of a product's serving. */
export function saveNutrition(
  { id, quantityInGramsOrMl: quantity }: Pick<Product, 'id' | 'quantityInGramsOrMl'>,
  { grams, in100Grams }: Nutrition,
) {
  changeRow('products', id, {
    servingSize: grams,
    servingSizeInGrams: grams,
    ...servingsIn(quantity, grams),
  });
  run`DELETE FROM productNutrients WHERE productId = ${id}`;
  for (const [name, amount] of Object.entries(in100Grams)) {
    // Calories are known to one, sodium to a milligram, and the others to a hundredth of a gram.
    const steps = name === 'Calories' ? 1 : name === 'Sodium' ? 1000 : 100;
    const value = Math.round((amount * grams * steps) / 100) / steps;
    addRow('productNutrients', { productId: id, nutrientId: nutrientId(name), value });
  }
}

/** Nutrients depend on the product's title: "Reduced Fat Milk" has fewer calories than milk. */
function updateNutrition(productId: number) {
  const product = one<Contents>`
    SELECT products.id, productName, lower(name) AS food, quantityInGramsOrMl
    FROM products JOIN coreIngredients ON coreIngredients.id = coreIngredientId
    WHERE products.id = ${productId}`;
  const facts = product && factsOf(product.food, product.productName);
  if (!facts) return;
  const grams = servingOf(product.food, product.productName);
  saveNutrition(product, { grams, in100Grams: facts.in100Grams });
}

/** Used for the products that come with the application. */
export function updateNutritionOfProducts() {
  const products = column<number>`
    SELECT id FROM products
    WHERE publishedById IS NULL AND NOT isLookedUp AND coreIngredientId NOT NULL`;
  for (const id of products) updateNutrition(id);
}
