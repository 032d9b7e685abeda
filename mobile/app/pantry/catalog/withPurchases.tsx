import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import {
  HOUSEHOLD_PANTRY_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASE_QUERY,
  PANTRY_MATCHES_QUERY,
  PURCHASE_QUERY_WITH_FILTER,
} from './purchasesCatalog';

type OverviewProps = { firstPurchases?: number };

function usePantryCategories({ firstPurchases }: OverviewProps) {
  const { data, loading, error, refetch, fetchMore } = useQuery(HOUSEHOLD_PANTRY_CATEGORIES_QUERY, {
    variables: { firstPurchases },
  });
  return {
    householdPantryCategories: data?.householdPantryCategories,
    loading,
    error,
    refetch: () => refetch(),
    fetchMore: () =>
      fetchMore({ variables: { endCursor: data?.householdPantryCategories.pageInfo.endCursor } }),
  };
}

export type WithHouseholdPantryCategories = ReturnType<typeof usePantryCategories>;

export function withHouseholdPantryCategoriesQuery<
  Props extends WithHouseholdPantryCategories & OverviewProps,
>(Screen: ComponentType<Props>) {
  return function PantryCategoriesData(
    props: Omit<Props, keyof WithHouseholdPantryCategories> & OverviewProps,
  ) {
    return <Screen {...(props as Props)} {...usePantryCategories(props)} />;
  };
}

type FilteredPurchasesProps = {
  pastPurchases?: boolean;
  historyFilter?: boolean;
  submittedSearchTerm?: string;
  preset?: string;
  activePurchaseCategoryFilters?: string[];
  first?: number;
};

function useFilteredPurchases({
  pastPurchases = false,
  historyFilter = false,
  submittedSearchTerm,
  preset,
  activePurchaseCategoryFilters,
  first,
}: FilteredPurchasesProps) {
  const searchesPantry = Boolean(submittedSearchTerm) && !pastPurchases && !historyFilter;
  const { data, loading, error, refetch, fetchMore } = useQuery(PURCHASE_QUERY_WITH_FILTER, {
    variables: {
      pastPurchases,
      historyFilter,
      searchTerm: submittedSearchTerm,
      preset,
      activeProductCategoryFilters: activePurchaseCategoryFilters,
      first: first || 30,
    },
    fetchPolicy: searchesPantry ? 'network-only' : 'cache-first',
  });
  return {
    householdPurchases: data?.householdPurchases,
    loading,
    error,
    refetch: () => refetch(),
    fetchMore: () =>
      fetchMore({ variables: { endCursor: data?.householdPurchases.pageInfo.endCursor } }),
  };
}

export type WithFilteredPurchases = ReturnType<typeof useFilteredPurchases>;

export function withHouseholdPurchaseQueryWithFilter<
  Props extends WithFilteredPurchases & FilteredPurchasesProps,
>(Screen: ComponentType<Props>) {
  return function FilteredPurchasesData(
    props: Omit<Props, keyof WithFilteredPurchases> & FilteredPurchasesProps,
  ) {
    return <Screen {...(props as Props)} {...useFilteredPurchases(props)} />;
  };
}

type RecipePurchasesProps = {
  recipe: { coreIngredientIdList?: string[] | null };
  substitutes?: boolean;
  parents?: boolean;
};

function useRecipePurchases({ recipe, substitutes, parents }: RecipePurchasesProps) {
  const { data, loading, error, refetch } = useQuery(HOUSEHOLD_PURCHASE_QUERY, {
    variables: { coreIngredientIds: recipe.coreIngredientIdList, substitutes, parents },
  });
  return { householdPurchases: data?.householdPurchases, loading, error, refetch: () => refetch() };
}

export type WithHouseholdPurchases = ReturnType<typeof useRecipePurchases>;

export function withHouseholdPurchaseQuery<
  Props extends WithHouseholdPurchases & RecipePurchasesProps,
>(Screen: ComponentType<Props>) {
  return function RecipePurchasesData(
    props: Omit<Props, keyof WithHouseholdPurchases> & RecipePurchasesProps,
  ) {
    return <Screen {...(props as Props)} {...useRecipePurchases(props)} />;
  };
}

type PantryMatchesProps = { coreIngredientId: string };

const usePantryMatches = ({ coreIngredientId }: PantryMatchesProps) =>
  useQuery(PANTRY_MATCHES_QUERY, { variables: { coreIngredientId } });

export type WithPantryMatches = { pantryMatchesQuery: ReturnType<typeof usePantryMatches> };

export function withPantryMatchesQuery<Props extends WithPantryMatches & PantryMatchesProps>(
  Screen: ComponentType<Props>,
) {
  return function PantryMatchesData(
    props: Omit<Props, keyof WithPantryMatches> & PantryMatchesProps,
  ) {
    return <Screen {...(props as Props)} pantryMatchesQuery={usePantryMatches(props)} />;
  };
}
