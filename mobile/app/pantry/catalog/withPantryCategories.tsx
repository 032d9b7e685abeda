import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useEffect } from 'react';
import { getGraphqlClient } from '../../core/graphql/client';
import type { VariablesOf } from '../../core/graphql/graphql';
import { LONGEST_PAGES } from '../../core/graphql/keepListLength';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { isConsumed } from '../purchaseRecord';
import {
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
  SET_PURCHASE_CATEGORIES_MUTATION,
} from './pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from './purchasesCatalog';

function useAllPantryCategories() {
  const { data, loading, error, refetch } = useQuery(HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY, {
    // Others in the household add, hide and delete categories too.
    fetchPolicy: 'cache-and-network',
  });
  return {
    householdPantryCategories: data?.householdPantryCategories,
    loading,
    error,
    refetch: () => refetch(),
  };
}
export type WithAllPantryCategories = ReturnType<typeof useAllPantryCategories>;
/** Shown and hidden categories alike. */
export const withHouseholdPantryAllCategoriesQuery = withHook(useAllPantryCategories);

type CategoryPurchasesProps = {
  categoryId: string;
  sortType?: string | null;
  fetchPolicy?: WatchQueryFetchPolicy;
};

function useCategoryPurchases({
  categoryId,
  sortType,
  fetchPolicy = 'cache-first',
}: CategoryPurchasesProps) {
  const { data, loading, error, refetch, fetchMore } = useQuery(
    HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    { variables: { categoryId, sortType }, fetchPolicy },
  );
  const fetchRest = async () => {
    let pageInfo = data?.householdPurchasesForPantryCategory.pageInfo;
    while (pageInfo?.hasNextPage) {
      const next = await fetchMore({
        variables: { endCursor: pageInfo.endCursor },
        context: LONGEST_PAGES,
      });
      pageInfo = next.data?.householdPurchasesForPantryCategory.pageInfo;
    }
  };
  return {
    householdPurchasesForPantryCategory: data?.householdPurchasesForPantryCategory,
    fetchRest,
    loading,
    error,
    refetch: () => refetch(),
    fetchMore: () =>
      fetchMore({
        variables: { endCursor: data?.householdPurchasesForPantryCategory.pageInfo.endCursor },
      }),
  };
}
export type WithCategoryPurchases = ReturnType<typeof useCategoryPurchases>;
export const withHouseholdPurchasesForPantryCategoryQuery = withHook(useCategoryPurchases);

export type CategoryPurchases = NonNullable<
  WithCategoryPurchases['householdPurchasesForPantryCategory']
>;

/** What has been removed since the list was read still stands in it, to be bought again. */
export const countInStock = ({ totalCount, edges }: CategoryPurchases) =>
  totalCount - edges.filter(({ node }) => isConsumed(node)).length;

/** By then the history has told what was only used up: such rows stay where they are. */
const HISTORY_ARRIVES_MS = 1000;

function refreshIf(
  isOutdated: (known: CategoryPurchases) => boolean,
  variables: VariablesOf<typeof HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY>,
) {
  const query = HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY;
  const known = getGraphqlClient().readQuery({ query, variables });
  if (known && isOutdated(known.householdPurchasesForPantryCategory)) {
    refetchQuerySilent(query, variables);
  }
}

function useRefreshedCategoryPurchases({
  pantryCount,
  ...category
}: CategoryPurchasesProps & {
  /** How much stands in the category, as the pantry's first screen knows it. */
  pantryCount?: number | null;
}) {
  const { categoryId, sortType } = category;
  useEffect(() => refreshIf(() => true, { categoryId, sortType }), [categoryId, sortType]);
  // On another screen, or by a housemate, something was added or taken out.
  useEffect(() => {
    if (pantryCount == null) return;
    const isOutdated = (known: CategoryPurchases) => countInStock(known) !== pantryCount;
    const check = setTimeout(
      () => refreshIf(isOutdated, { categoryId, sortType }),
      HISTORY_ARRIVES_MS,
    );
    return () => clearTimeout(check);
  }, [categoryId, sortType, pantryCount]);
  return useCategoryPurchases(category);
}
/** Shows the list as it is known, and what has changed since then a moment later. */
export const withHouseholdPurchasesForPantryCategory = withHook(useRefreshedCategoryPurchases);

const useSetPurchaseCategories = () => ({
  setPurchaseCategories: useSend(SET_PURCHASE_CATEGORIES_MUTATION, () => [PANTRY_OVERVIEW]),
});
export type WithSetPurchaseCategories = ReturnType<typeof useSetPurchaseCategories>;
export const withSetPurchaseCategoriesMutation = withHook(useSetPurchaseCategories);
