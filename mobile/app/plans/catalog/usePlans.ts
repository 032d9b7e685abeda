import { useSelector } from 'react-redux';
import { usePages, useQuery } from '../../core/data/read';
import { getPlanState } from '../planState';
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

/** Reads the plan that the household follows. */
export const usePlan = () => useQuery(PLAN_QUERY);

export const usePlanById = (id: string) => useQuery(PLAN_QUERY, { variables: { id } });

/** Reads the plan that the household prepares. */
export const useNextPlan = () => useQuery(NEXT_PLAN_QUERY);

/**
 * Reads the current state of the given plan, even if a housemate has started or ended it since;
 * without one, that of the plan that the household follows.
 */
export function useGivenPlan(given?: PlanKind | null) {
  const id = given?.id;
  const wasNext = given?.currentState === 'NEXT';
  const next = useQuery(NEXT_PLAN_QUERY, { skip: !wasNext });
  const hasStarted = wasNext && !!next.data?.nextPlan && next.data.nextPlan.id !== id;

  const wasFollowed = !given || given.currentState === 'FOLLOWING' || hasStarted;
  const followed = useQuery(PLAN_QUERY, { skip: !wasFollowed });
  const hasEnded = wasFollowed && !!id && !!followed.data?.plan && followed.data.plan.id !== id;

  const isOther = hasEnded || (!wasFollowed && !wasNext);
  const other = useQuery(PLAN_QUERY, { variables: { id }, skip: !isOther });

  const isNext = wasNext && !hasStarted;
  const { error, refetch } = isNext ? next : isOther ? other : followed;
  const plan = isNext ? next.data?.nextPlan : (isOther ? other : followed).data?.plan;
  return { data: plan ?? undefined, error, refetch: () => refetch() };
}

export const usePastPlans = () => usePages(PAST_PLANS_QUERY, {});

/**
 * Reads the plans that the user can add something to, including the current and the next
 * one. If they can't be read, these two are returned, which the plan tab has shown before,
 * and the template on screen.
 */
export function useAvailablePlans() {
  const { data, error, refetch } = useQuery(AVAILABLE_PLANS_QUERY);
  const { data: current } = useQuery(PLAN_QUERY, { fetchPolicy: 'cache-only' });
  const { data: next } = useQuery(NEXT_PLAN_QUERY, { fetchPolicy: 'cache-only' });
  const { viewingPlan } = useSelector(getPlanState);
  const { data: opened } = useQuery(PLAN_QUERY, {
    fetchPolicy: 'cache-only',
    skip: !viewingPlan?.isTemplatePlan,
    variables: { id: viewingPlan?.id },
  });
  const known = [current?.plan, next?.nextPlan, opened?.plan].flatMap(plan =>
    plan ? { node: plan } : [],
  );
  const isOnlyKnown = !data && error && known.length > 0;
  return { data: isOnlyKnown ? { availablePlans: { edges: known } } : data, error, refetch };
}

type TemplateFilters = {
  tab: TemplatesTab;
  numberOfPeople: number;
  dietNames: readonly string[];
};

/**
 * Reads the templates of one tab: those that suit the household, or the user's own or saved ones.
 */
export const useTemplatePlans = ({ tab, numberOfPeople, dietNames }: TemplateFilters) =>
  usePages(TEMPLATE_PLAN_QUERY, {
    numberOfPeople,
    dietNames: [...dietNames],
    myPlans: tab === TABS.MY_PLANS,
    savedPlans: tab === TABS.SAVED,
  });

export const useFavoritePlan = (planId: string, options: { skip: boolean }) =>
  useQuery(FAVORITE_PLAN_QUERY, { ...options, variables: { planId } });

/** Reads the plan categories, such as breakfast and dinner, in their order. */
export const usePlanCategories = () => useQuery(PLAN_CATEGORIES_QUERY);

/** Reads what the household has bought for this category. */
export const usePlanCategoryPastPurchases = (planCategoryId: string) =>
  usePages(PLAN_CATEGORY_PAST_PURCHASES_QUERY, { planCategoryId });

/** Reads collections of recipes for this category. */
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
