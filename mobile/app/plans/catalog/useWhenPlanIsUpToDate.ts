import { useOnMount } from '../../components/hooks/useOnMount';
import { client } from '../../core/data/client';
import { whenUpToDate } from '../../core/data/read';
import type { PlanNode } from './planFields';
import { PLAN_QUERY } from './plansCatalog';

/** Calls `act` once the current plan is known to be as the household has left it. */
export function useWhenPlanIsUpToDate(act: (plan?: PlanNode | null) => void) {
  useOnMount(() => {
    const query = client.documentTransform.transformDocument(PLAN_QUERY);
    const waiting = whenUpToDate(query).subscribe(() =>
      act(client.readQuery({ query: PLAN_QUERY })?.plan),
    );
    return () => waiting.unsubscribe();
  });
}
