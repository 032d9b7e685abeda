import { usePages } from '../../core/graphql/usePages';
import { useQuery } from '../../core/graphql/useQuery';
import { TABS, type TemplatesTab } from '../routes';
import type { PlanKind } from './planFields';
import {
  AVAILABLE_PLANS_QUERY,
  FAVORITE_PLAN_QUERY,
  NEXT_PLAN_QUERY,
  PAST_PLANS_QUERY,
  PLAN_CATEGORIES_QUERY,
  PLAN_CATEGORY_COLLECTIONS_QUERY,
  PLAN_CATEGORY_PAST_PURCHASES_QUERY,
  PLAN_QUERY,
  TEMPLATE_PLAN_QUERY,
} from './plansCatalog';

/** The plan that the household follows. */
export const usePlan = () => useQuery(PLAN_QUERY);

export const usePlanById = (id: string) => useQuery(PLAN_QUERY, { variables: { id } });

/** The plan that the household prepares. */
export const useNextPlan = () => useQuery(NEXT_PLAN_QUERY);

/** A plan that was handed over, as it is known by now; without one the plan that the household follows. */
export function useGivenPlan(given?: PlanKind | null) {
  const isNext = given?.currentState === 'NEXT';
  const id = given && given.currentState !== 'FOLLOWING' ? given.id : undefined;
  const next = useQuery(NEXT_PLAN_QUERY, { skip: !isNext });
  const other = useQuery(PLAN_QUERY, { variables: { id }, skip: isNext });
  const { error, refetch } = isNext ? next : other;
  const plan = isNext ? next.data?.nextPlan : other.data?.plan;
  return { data: plan ?? undefined, error, refetch: () => refetch() };
}

export const usePastPlans = () => usePages(PAST_PLANS_QUERY, {});

/** The plans that the user can add to, the current and the next one among them. */
export const useAvailablePlans = () => useQuery(AVAILABLE_PLANS_QUERY);

type TemplateFilters = {
  tab: TemplatesTab;
  numberOfPeople: number;
  dietNames: readonly string[];
};

/** Templates to choose from: of all those that suit the household, or the user's own or saved ones. */
export const useTemplatePlans = ({ tab, numberOfPeople, dietNames }: TemplateFilters) =>
  usePages(TEMPLATE_PLAN_QUERY, {
    numberOfPeople,
    dietNames: [...dietNames],
    myPlans: tab === TABS.MY_PLANS,
    savedPlans: tab === TABS.SAVED,
  });

export const useFavoritePlan = (planId: string, options: { skip: boolean }) =>
  useQuery(FAVORITE_PLAN_QUERY, { ...options, variables: { planId } });

/** The parts of the day, in their order. */
export const usePlanCategories = () => useQuery(PLAN_CATEGORIES_QUERY);

/** What the household has bought for this part of the day. */
export const usePlanCategoryPastPurchases = (planCategoryId: string) =>
  usePages(PLAN_CATEGORY_PAST_PURCHASES_QUERY, { planCategoryId });

/** Collections of recipes for this part of the day. */
export function usePlanCategoryCollections(planCategoryId: string) {
  const { data, loading, error, refetch, fetchMore } = useQuery(PLAN_CATEGORY_COLLECTIONS_QUERY, {
    variables: { planCategoryId },
  });
  const list = data?.planCategoryCollections;
  const readMore = async () => {
    if (!list?.hasNextPage) return;
    await fetchMore({
      variables: { offset: list.offset, cursor: list.lastCursor },
      updateQuery(known, { fetchMoreResult: { planCategoryCollections: next } }) {
        const knownIds = new Set(known.planCategoryCollections.edges.map(({ node }) => node.id));
        const added = next.edges.filter(({ node }) => !knownIds.has(node.id));
        const edges = [...known.planCategoryCollections.edges, ...added];
        return { planCategoryCollections: { ...next, edges } };
      },
    });
  };
  return { data: list, loading, error, refetch, readMore };
}
