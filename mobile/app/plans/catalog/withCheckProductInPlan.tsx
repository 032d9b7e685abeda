import { useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import type { ProductRoute } from '../../products/catalog/withProducts';
import { PLAN_QUERY } from './plansCatalog';

function useProductInPlan({ route }: ProductRoute) {
  const { data, previousData } = useQuery(PLAN_QUERY);
  // The former data stay in use while the plan is read again, and also if that fails.
  const plan = (data ?? previousData)?.plan;
  const planItem = plan?.planitemSet.edges.find(
    ({ node }) => node.product?.id === route.params.node.product.id,
  );
  return { isInPlan: Boolean(planItem), planItem };
}
export type WithCheckProductInPlan = ReturnType<typeof useProductInPlan>;
/** Tells a product's screen whether the product is planned, and by which item. */
export const withCheckProductInPlan = withHook(useProductInPlan);
