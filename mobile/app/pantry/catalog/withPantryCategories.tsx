import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { appendPage } from '../../core/graphql/nextPage';
import { useSend } from '../../core/graphql/useSend';
import {
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
  SET_PURCHASE_CATEGORIES_MUTATION,
} from './pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from './purchasesCatalog';

function useAllPantryCategories() {
  const { data, loading, error, refetch } = useQuery(HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY);
  return {
    householdPantryCategories: data?.householdPantryCategories,
    loading,
    error,
    refetch: () => refetch(),
  };
}

export type WithAllPantryCategories = ReturnType<typeof useAllPantryCategories>;

/** Shown and hidden categories alike. */
export function withHouseholdPantryAllCategoriesQuery<Props extends WithAllPantryCategories>(
  Screen: ComponentType<Props>,
) {
  return function AllPantryCategoriesData(props: Omit<Props, keyof WithAllPantryCategories>) {
    return <Screen {...(props as Props)} {...useAllPantryCategories()} />;
  };
}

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
        updateQuery: (known, { fetchMoreResult }) =>
          known.householdPurchasesForPantryCategory
            ? {
                householdPurchasesForPantryCategory: appendPage(
                  known.householdPurchasesForPantryCategory,
                  fetchMoreResult.householdPurchasesForPantryCategory,
                ),
              }
            : known,
      }),
  };
}

export type WithCategoryPurchases = ReturnType<typeof useCategoryPurchases>;

export function withHouseholdPurchasesForPantryCategoryQuery<Props extends WithCategoryPurchases>(
  Screen: ComponentType<Props>,
) {
  return function CategoryPurchasesData(
    props: Omit<Props, keyof WithCategoryPurchases> & CategoryPurchasesProps,
  ) {
    return <Screen {...(props as unknown as Props)} {...useCategoryPurchases(props)} />;
  };
}

const useSetPurchaseCategories = () =>
  useSend(SET_PURCHASE_CATEGORIES_MUTATION, () => [PANTRY_OVERVIEW]);

export type WithSetPurchaseCategories = {
  setPurchaseCategories: ReturnType<typeof useSetPurchaseCategories>;
};

export function withSetPurchaseCategoriesMutation<Props extends WithSetPurchaseCategories>(
  Screen: ComponentType<Props>,
) {
  return function SetPurchaseCategories(props: Omit<Props, keyof WithSetPurchaseCategories>) {
    return <Screen {...(props as Props)} setPurchaseCategories={useSetPurchaseCategories()} />;
  };
}
