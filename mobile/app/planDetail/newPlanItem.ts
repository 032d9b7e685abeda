import { newId } from '../core/data/change';
import { client } from '../core/data/client';
import type { VariablesOf } from '../core/data/graphql';
import { knownRecords } from '../core/data/read';
import {
  type PlanItemNode,
  plannedProductGQL,
  plannedRecipeGQL,
} from '../plans/catalog/planFields';
import type { ADD_COLLECTION_ITEM_TO_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { PLAN_CATEGORIES_QUERY } from '../plans/catalog/plansCatalog';
import { PlanItemStatus } from '../plans/planValues';
import { scaledServings } from '../recipes/scale';

/** Returns the category with this id or name. */
export const knownPlanCategory = (idOrName: string) =>
  client
    .readQuery({ query: PLAN_CATEGORIES_QUERY })
    ?.planCategories.edges.map(({ node }) => node)
    .find(({ id, name }) => id === idOrName || name.toLowerCase() === idOrName.toLowerCase());

/**
 * Returns an item as the plan shows it until the back end has stored it, or undefined if the device
 * doesn't know its food.
 */
export function newPlanItem({
  recipeId,
  productId,
  note = null,
  quantity = null,
  scaleFactor,
  scheduledDays,
  planCategoryId,
}: VariablesOf<typeof ADD_COLLECTION_ITEM_TO_PLAN_MUTATION>): PlanItemNode | undefined {
  const [recipe = null] = knownRecords(plannedRecipeGQL, recipeId ? [recipeId] : []);
  const [product = null] = knownRecords(plannedProductGQL, productId ? [productId] : []);
  if (!(recipe?.title ?? product?.productName ?? note)) return undefined;
  const item = {
    __typename: 'PlanItemNode',
    id: newId(),
    temporaryId: null,
    status: PlanItemStatus.PLANNING,
    updatedAt: new Date().toISOString(),
    note,
    quantity,
    servings: recipe && scaledServings(scaleFactor ?? 1, recipe.servings),
    scheduledDays: (scheduledDays ?? []).filter(day => day !== null),
    // Without a choice, the back end often chooses dinner.
    planCategory: knownPlanCategory(planCategoryId ?? 'Dinner') ?? null,
    recipe,
    product,
  };
  return item;
}
