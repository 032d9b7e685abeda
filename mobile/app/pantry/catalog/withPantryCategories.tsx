import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { getGraphqlClient } from '../../core/graphql/client';
import type { VariablesOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { logError } from '../../core/logging/log';
import { withHook } from '../../core/withHook';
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
  return {
    householdPurchasesForPantryCategory: data?.householdPurchasesForPantryCategory,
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

/**
 * Brings a known list up to date. While its first page is still the same, the pages after it stay:
 * the user may have scrolled there already.
 */
async function refreshCategoryPurchases(
  variables: VariablesOf<typeof HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY>,
) {
  const client = getGraphqlClient();
  const query = HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY;
  try {
    const { data } = await client.query({ query, variables, fetchPolicy: 'no-cache' });
    client.cache.updateQuery({ query, variables }, known => {
      const list = known?.householdPurchasesForPantryCategory;
      const page = data?.householdPurchasesForPantryCategory;
      const isSame =
        list?.totalCount === page?.totalCount &&
        page?.edges.every(({ node }, place) => node.id === list?.edges[place]?.node.id);
      if (!list || !page || !isSame) return data;
      const edges = [...page.edges, ...list.edges.slice(page.edges.length)];
      return { householdPurchasesForPantryCategory: { ...list, edges } };
    });
  } catch (error) {
    logError(error);
  }
}

function useRefreshedCategoryPurchases(category: CategoryPurchasesProps) {
  const purchases = useCategoryPurchases(category);
  const { categoryId, sortType } = category;
  const [toRefresh] = useState(
    purchases.householdPurchasesForPantryCategory && { categoryId, sortType },
  );
  useEffect(() => {
    if (toRefresh) refreshCategoryPurchases(toRefresh);
  }, [toRefresh]);
  return purchases;
}
/** Shows the list as it is known, and what has changed since then a moment later. */
export const withHouseholdPurchasesForPantryCategory = withHook(useRefreshedCategoryPurchases);

const useSetPurchaseCategories = () => ({
  setPurchaseCategories: useSend(SET_PURCHASE_CATEGORIES_MUTATION, () => [PANTRY_OVERVIEW]),
});
export type WithSetPurchaseCategories = ReturnType<typeof useSetPurchaseCategories>;
export const withSetPurchaseCategoriesMutation = withHook(useSetPurchaseCategories);
