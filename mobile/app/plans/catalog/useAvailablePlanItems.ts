import { useSelector } from 'react-redux';
import { memoizeByObject } from '../../core/utils/memoizeByObject';
import { getPlanState } from '../planState';
import { PlanItemStatus } from '../planValues';
import type { PlanItemEdge } from './planFields';
import { useGivenPlan } from './usePlans';

type ItemsById = Record<string, PlanItemEdge | undefined>;

const NOTHING: readonly PlanItemEdge[] = [];

/** Computed only once per plan, because every tile of a long list needs it. */
const itemsById = memoizeByObject((edges: readonly PlanItemEdge[]) => {
  const addedRecipeIds: ItemsById = {};
  const addedProductIds: ItemsById = {};
  for (const edge of edges) {
    const { recipe, product, status } = edge.node;
    // What was eaten can be planned again. Its tick would remove the meal instead.
    if (status === PlanItemStatus.CONSUMED) continue;
    if (recipe) addedRecipeIds[recipe.id] = edge;
    else if (product) addedProductIds[product.id] = edge;
  }
  return { addedRecipeIds, addedProductIds };
});

/**
 * Returns the recipes and products that are still planned in the plan on screen, or else in the plan
 * that the household follows.
 */
export function useAvailablePlanItems() {
  const { viewingPlan } = useSelector(getPlanState);
  const plan = useGivenPlan(viewingPlan).data;
  return itemsById(plan?.planitemSet.edges ?? NOTHING);
}
