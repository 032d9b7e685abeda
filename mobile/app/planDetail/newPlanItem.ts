import { newId } from '../core/changes/newIds';
import { client } from '../core/graphql/client';
import type { VariablesOf } from '../core/graphql/graphql';
import { knownRecord } from '../core/graphql/knownRecord';
import {
  type PlanItemNode,
  plannedProductGQL,
  plannedRecipeGQL,
} from '../plans/catalog/planFields';
import type { ADD_COLLECTION_ITEM_TO_PLAN_MUTATION } from '../plans/catalog/planMutations';
import { PLAN_CATEGORIES_QUERY } from '../plans/catalog/plansCatalog';
import { PlanItemStatus } from '../plans/planValues';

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
  const recipe = recipeId ? knownRecord(`RecipeNode:${recipeId}`, plannedRecipeGQL) : null;
  const product = productId ? knownRecord(`ProductNode:${productId}`, plannedProductGQL) : null;
  if (!(recipe?.title ?? product?.productName ?? note)) return undefined;
  const item = {
    __typename: 'PlanItemNode',
    id: newId(),
    temporaryId: null,
    status: PlanItemStatus.PLANNING,
    updatedAt: new Date().toISOString(),
    note,
    quantity,
    servings: recipe ? (recipe.servings || 1) * (scaleFactor ?? 1) : null,
    scheduledDays: (scheduledDays ?? []).filter(day => day !== null),
    // Without a choice, the back end often chooses dinner.
    planCategory: knownPlanCategory(planCategoryId ?? 'Dinner') ?? null,
    recipe: recipe ?? null,
    product: product ?? null,
  };
  return item;
}
