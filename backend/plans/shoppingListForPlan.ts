import { wholeList } from '../core/connections.ts';
import { all } from '../core/database.ts';
import type { Product } from '../products/tables.ts';
import { exactScale } from '../recipes/exactScale.ts';
import type { Recipe } from '../recipes/tables.ts';
import type { ListLine } from '../shopping/listRecipes.ts';
import type { ListItem } from '../shopping/tables.ts';
import type { Plan, PlanItem } from './tables.ts';

const rowsById = <Row extends { id: number }>(table: string, ids: (number | null)[]) =>
  new Map(
    all<Row>(
      `SELECT * FROM ${table} WHERE id IN (SELECT value FROM json_each(?))`,
      JSON.stringify(ids.filter(id => id !== null)),
    ).map(row => [row.id, row]),
  );

const sum = (amounts: (number | null)[]) =>
  amounts.some(amount => amount !== null)
    ? amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0)
    : null;

/** Returns how much of each recipe or product is planned and not eaten yet. */
function planned(items: PlanItem[], column: 'recipeId' | 'productId') {
  const groups = Map.groupBy(
    items.filter(item => item[column] !== null && item.status !== 'CONSUMED'),
    item => item[column] as number,
  );
  return [...groups].map(([id, group]) => ({ id, group }));
}

/**
 * Returns what the plan needs in the form of a shopping list, with each line of a recipe and each
 * product once. This list isn't stored. Its items have negative ids, because the application also
 * knows those of the household's list.
 */
export function shoppingListForPlan(plan: Plan, items: PlanItem[], lines: ListLine[]) {
  const recipes = rowsById<Recipe>(
    'recipes',
    items.map(({ recipeId }) => recipeId),
  );
  const products = rowsById<Product>(
    'products',
    items.map(({ productId }) => productId),
  );
  const units = all<{ id: number; name: string | null }>('SELECT id, name FROM units');
  const unitIds = new Map(units.map(({ id, name }) => [name, id]));
  const nobodys = {
    householdId: plan.householdId ?? 0,
    userId: null,
    productId: null,
    recipeId: null,
    recipeIngredientId: null,
    unitId: null,
    gramsOrMlOfOne: null,
    categoryId: null,
    categoryIsChosen: 0,
    onTheList: 0,
    completed: 0,
    tickedAt: null,
    deleted: 0,
    // Always the same, so that devices don't take the list for a new one at each reading.
    createdAt: items[0]?.updatedAt ?? '',
    shownCategoryId: null,
    groupGramsOrMl: null,
  };

  const ofRecipes = planned(items, 'recipeId').flatMap(({ id, group }) => {
    const factors = group.map(({ scaleFactor }) =>
      exactScale(scaleFactor, recipes.get(id)?.servings),
    );
    const factor = sum(factors) ?? 1;
    return lines
      .filter(({ recipeId }) => recipeId === id)
      .map(
        (line): ListItem => ({
          ...nobodys,
          id: -2 * line.id,
          itemType: 'RECIPE',
          title: line.baseIngredient ?? line.rawIngredientString,
          recipeId: id,
          recipeIngredientId: line.id,
          ingredientId: line.coreIngredientId,
          coreIngredientId: line.coreIngredientId,
          unitId: unitIds.get(line.unit) ?? null,
          quantity: line.quantity && line.quantity * factor,
          quantityInGramsOrMl: line.gramsOrMl && line.gramsOrMl * factor,
        }),
      );
  });
  const ofProducts = planned(items, 'productId').map(({ id, group }): ListItem => {
    const product = products.get(id) as Product;
    const quantity = sum(group.map(item => item.quantity)) ?? 1;
    return {
      ...nobodys,
      id: -2 * id - 1,
      itemType: 'PRODUCT',
      title: product.productName,
      productId: id,
      ingredientId: null,
      coreIngredientId: product.coreIngredientId,
      quantity,
      quantityInGramsOrMl: product.quantityInGramsOrMl && product.quantityInGramsOrMl * quantity,
    };
  });

  const needed = [...ofRecipes, ...ofProducts];
  return {
    id: -plan.id,
    shoppinglistrecipeSet: { edges: [], totalCount: 0 },
    shoppingListItemsNotOnTheList: [],
    shoppinglistitemSet: { ...wholeList(needed), totalCount: needed.length },
  };
}
