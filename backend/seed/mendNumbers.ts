import { run } from '../core/database/database.ts';
import { named } from '../core/database/sql.ts';

const SECONDS_OF_HALF_A_YEAR = 183 * 86_400;

const GREATEST = {
  recipes: {
    servings: 1000,
    prepTimeSeconds: SECONDS_OF_HALF_A_YEAR,
    cookTimeSeconds: SECONDS_OF_HALF_A_YEAR,
    timeSeconds: SECONDS_OF_HALF_A_YEAR,
    calories: 1e6,
    servingSizeInGrams: 1e6,
    pricePerServing: 1e6,
  },
  recipeIngredients: { quantity: 1e6, grams: 1e9 },
  shoppingListItems: { quantity: 1e6 },
  products: { weight: 1e6, quantityInGramsOrMl: 1e9 },
};

/**
 * Corrects numbers that earlier versions have stored but no answer can contain, because a list with
 * one of them couldn't be read.
 */
export function mendNumbers() {
  for (const [table, columns] of Object.entries(GREATEST)) {
    for (const [column, greatest] of Object.entries(columns)) {
      run`
        UPDATE ${named(table)} SET ${named(column)} = NULL
        WHERE abs(${named(column)}) > ${greatest}`;
    }
  }
  run`UPDATE purchases SET availableQuantity = 1 WHERE abs(availableQuantity) > 9999`;
  run`DELETE FROM recipeNutrients WHERE abs(value) > 1e9`;
}
