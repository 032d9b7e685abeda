import { all } from '../core/database/database.ts';
import { wholeList } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { linesForList } from '../shopping/recipeLines.ts';
import type { ListItem } from '../shopping/tables.ts';
import { itemsToBuyFor } from './itemsOfPlan.ts';
import { timesCooked } from './planFacts.ts';
import type { Plan, PlanItem } from './tables.ts';

/** Nobody has written or ticked the items of this list, so they lack most fields of stored ones. */
type NeededItem = Partial<ListItem>;

function itemsForRecipes(items: PlanItem[]): NeededItem[] {
  const units = all<{ id: number; name: string | null }>`SELECT id, name FROM units`;
  const unitIds = new Map(units.map(({ id, name }) => [name, id]));
  return [...timesCooked(items)].flatMap(([recipeId, times]) =>
    linesForList([recipeId]).map(line => ({
      id: -2 * line.id,
      itemType: 'RECIPE',
      title: line.baseIngredient ?? line.rawIngredientString,
      recipeId,
      recipeIngredientId: line.id,
      coreIngredientId: line.coreIngredientId,
      unitId: unitIds.get(line.unit) ?? null,
      quantity: line.quantity && line.quantity * times,
      quantityInGramsOrMl: line.gramsOrMl && line.gramsOrMl * times,
    })),
  );
}

const itemsForProducts = (items: PlanItem[]) =>
  all<NeededItem>`
    SELECT -2 * products.id - 1 AS id, 'PRODUCT' AS itemType, productName AS title, productId,
      coreIngredientId, coalesce(sum(quantity), 1) AS quantity,
      coalesce(sum(quantity), 1) * quantityInGramsOrMl AS quantityInGramsOrMl
    FROM planItems JOIN products ON products.id = productId
    WHERE planItems.id IN ${items.map(({ id }) => id)} GROUP BY productId ORDER BY min(planItems.id)`;

/**
 * Returns what the plan needs in the form of a shopping list, with each line of a recipe and each
 * product once. This list isn't stored. Its items have negative ids, because the application also
 * knows those of the household's list.
 */
export function shoppingListForPlan(user: User, plan: Plan) {
  const items = itemsToBuyFor(user, plan);
  // Always the same, so that devices don't take the list for a new one at each reading.
  const createdAt = items[0]?.updatedAt ?? '';
  const needed = [...itemsForRecipes(items), ...itemsForProducts(items)].map(
    item => ({ ...item, createdAt, onTheList: 0, completed: 0, deleted: 0 }) as ListItem,
  );
  return {
    id: -plan.id,
    shoppinglistrecipeSet: { edges: [], totalCount: 0 },
    shoppingListItemsNotOnTheList: [],
    shoppinglistitemSet: { ...wholeList(needed), totalCount: needed.length },
  };
}
