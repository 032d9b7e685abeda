import assert from 'node:assert/strict';
import { one, run } from '../core/database/database.ts';
import { ask, idOf, signIn } from '../core/testing/testing.ts';

export const [nora, sam, grace] = await Promise.all([
  signIn('Nora'),
  signIn('Sam'),
  signIn('Grace'),
]);

export type Outcome = {
  success: boolean;
  message: string | null;
  itemIds?: string[];
  createdIds?: string[];
};
export type Item = {
  id: string;
  title: string;
  itemType: string;
  quantity: number | null;
  quantityInGramsOrMl: number | null;
  completed: boolean;
  onTheList: boolean;
  unit: { name: string } | null;
  group: { id: string; quantityInGramsOrMl: number | null } | null;
  category: { parent: { name: string } | null } | null;
};
type Recipe = {
  onTheListItemsCount: number;
  scaleFactor: number;
  recipe: { title: string };
};

/** Sends a mutation and returns its answer. */
export async function change(field: string, selection = 'success message', token = nora) {
  const { data, errors } = await ask<Record<string, Outcome>>(
    token,
    `mutation { ${field} { ${selection} } }`,
  );
  assert.equal(errors, undefined);
  return Object.values(data)[0];
}

export async function readList(token = nora) {
  const { data } = await ask<{
    shoppingList: {
      shoppinglistitemSet: { edges: { node: Item }[] };
      shoppinglistrecipeSet: { edges: { node: Recipe }[] };
    };
  }>(
    token,
    `{ shoppingList {
      shoppinglistitemSet { edges { node {
        id title itemType quantity quantityInGramsOrMl completed onTheList
        unit { name } group { id quantityInGramsOrMl } category { parent { name } } } } }
      shoppinglistrecipeSet { edges { node { onTheListItemsCount scaleFactor recipe { title } } } }
    } }`,
  );
  return {
    items: data.shoppingList.shoppinglistitemSet.edges.map(({ node }) => node),
    recipes: data.shoppingList.shoppinglistrecipeSet.edges.map(({ node }) => node),
  };
}

export const titles = async (token = nora) =>
  (await readList(token)).items.filter(item => item.onTheList).map(({ title }) => title);

export const milk = idOf('products', 'productName', 'Whole Milk');
export const eggs = idOf('coreIngredients', 'name', 'eggs');

/** Call this before each test. */
export function clearList() {
  for (const table of ['shoppingListItems', 'listRecipes', 'shoppingTrips']) {
    run(`DELETE FROM ${table}`);
  }
}

export const ADD_MILK = `addProductsToShoppingList(productIds: [${milk}])`;
export const ADD_EGGS = `addCoreIngredientShoppingListItem(ingredientId: ${eggs})`;
export const ADD_TEXT = 'addManualStringShoppingListItem(manualString: "Candles for Sam")';
export const TICK_ALL = 'checkUncheckShoppingListItems(checked: true, updateAll: true)';

const MONTH_S = 30 * 86_400;

/** Returns a mutation as a phone sends it that had no connection for a month. */
export const late = (mutation: string) =>
  mutation.replace(/\)$/, `, madeSecondsAgo: ${MONTH_S}, deviceUuid: "phone")`);

export type Line = { id: number; coreIngredientId: number; grams: number };
/** A recipe with eggs. */
export const recipe = one<{ id: number; title: string }>(
  `SELECT * FROM recipes WHERE id IN (
     SELECT recipeId FROM recipeIngredients WHERE coreIngredientId = ? AND grams)`,
  eggs,
) as { id: number; title: string };
export const eggLine = one<Line>`
  SELECT * FROM recipeIngredients WHERE recipeId = ${recipe.id} AND coreIngredientId = ${eggs}` as Line;

export const addRecipe = (lines: number[], scale = 1) =>
  change(
    `addRecipeToShoppingList(recipeId: ${recipe.id}, recipeIngredientIdsToAdd: [${lines}], scaleFactor: ${scale})`,
  );

/** Moves the ticked items into the pantry. */
export const BUY = 'createPurchasesFromShoppingList(slItemIds: [], skipTrip: true)';
