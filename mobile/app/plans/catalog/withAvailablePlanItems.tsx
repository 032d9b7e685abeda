import { useSelector } from 'react-redux';
import { useQuery } from '../../core/graphql/useQuery';
import { derived } from '../../core/utils/derived';
import { withHook } from '../../core/withHook';
import { getPlanState } from '../planState';
import type { PlanItemEdge } from './planFields';
import { PLAN_QUERY } from './plansCatalog';

type ItemsById = Record<string, PlanItemEdge | undefined>;

const NOTHING: readonly PlanItemEdge[] = [];

/** Every tile of a long list asks for them. */
const itemsById = derived((edges: readonly PlanItemEdge[]) => {
  const addedRecipeIds: ItemsById = {};
  const addedProductIds: ItemsById = {};
  for (const edge of edges) {
    const { recipe, product } = edge.node;
    if (recipe) addedRecipeIds[recipe.id] = edge;
    else if (product) addedProductIds[product.id] = edge;
  }
  return { addedRecipeIds, addedProductIds };
});

/** Which recipes and products are in the plan that the user looks at, else in the household's own. */
export function useAvailablePlanItems() {
  const { viewingPlan } = useSelector(getPlanState);
  const { data, previousData } = useQuery(PLAN_QUERY);
  // What was known holds while the plan is read again, also when that fails.
  const plan = viewingPlan ?? (data ?? previousData)?.plan;
  return itemsById(plan?.planitemSet?.edges ?? NOTHING);
}
export const withAvailablePlanItems = withHook(useAvailablePlanItems);
