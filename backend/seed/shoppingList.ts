import { all, changeRow, one, scalar } from '../core/database/database.ts';
import { named } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { existingIngredient } from '../products/storedFoods.ts';
import type { Recipe, RecipeIngredient } from '../recipes/tables.ts';
import { addIngredientToList, addProductsToList, addTextToList } from '../shopping/additions.ts';
import { addRecipeToList } from '../shopping/listRecipes.ts';

const PRODUCTS = ['Whole Milk', 'Spring Mix Salad Greens', 'Atlantic Salmon Fillet'];
const FOODS = ['eggs', 'coffee'];
const TEXTS = ['Birthday candles'];

const idOf = (table: string, column: string, name: string) =>
  scalar<number>`SELECT id FROM ${named(table)} WHERE ${named(column)} = ${name}` as number;

/**
 * Creates a list with products, foods and typed texts, and with a recipe of which some ingredients
 * are in the pantry.
 */
export async function seedShoppingList({ nora, sam }: { nora: User; sam: User }) {
  addProductsToList(
    nora,
    PRODUCTS.map(name => idOf('products', 'productName', name)),
  );
  for (const name of FOODS) {
    addIngredientToList(sam, existingIngredient(idOf('coreIngredients', 'name', name)));
  }
  for (const text of TEXTS) addTextToList(sam, text);

  changeRow('households', nora.householdId, { preferredStoreId: idOf('stores', 'name', 'Kroger') });

  const recipe = one<Recipe>`SELECT * FROM recipes ORDER BY id` as Recipe;
  const missing = all<RecipeIngredient>`
    SELECT * FROM recipeIngredients WHERE recipeId = ${recipe.id} AND coreIngredientId NOT IN (
      SELECT coreIngredientId FROM stock
      WHERE householdId = ${nora.householdId} AND coreIngredientId NOT NULL)`;
  await addRecipeToList(nora, recipe, { lineIds: missing.map(({ id }) => id), scaleFactor: 1 });
}
