import { usePages } from '../../core/graphql/usePages';
import { useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import {
  HOUSEHOLD_PANTRY_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASE_QUERY,
  PANTRY_MATCHES_QUERY,
  PANTRY_OVERVIEW,
  PURCHASE_QUERY_WITH_FILTER,
} from './purchasesCatalog';

/** Screens leave `firstPurchases` alone: other lengths would replace the rows of the pantry tab. */
function usePantryCategories({
  firstPurchases = PANTRY_OVERVIEW.variables.firstPurchases,
}: {
  firstPurchases?: number;
}) {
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
export const withHouseholdPantryCategoriesQuery = withHook(usePantryCategories);

type FilteredPurchasesProps = {
  pastPurchases?: boolean;
  historyFilter?: boolean;
  submittedSearchTerm?: string;
  preset?: string;
  activePurchaseCategoryFilters?: string[];
  first?: number;
};

export function useFilteredPurchases({
  pastPurchases = false,
  historyFilter = false,
  submittedSearchTerm,
  preset,
  activePurchaseCategoryFilters,
  first,
}: FilteredPurchasesProps) {
  // What is searched for may have been added or used up since an earlier search for it.
  const searchPolicy = pastPurchases || historyFilter ? 'cache-and-network' : 'network-only';
  const { data, loading, error, refetch, fetchMore } = useQuery(PURCHASE_QUERY_WITH_FILTER, {
    variables: {
      pastPurchases,
      historyFilter,
      searchTerm: submittedSearchTerm,
      preset,
      activeProductCategoryFilters: activePurchaseCategoryFilters,
      first: first || 30,
    },
    fetchPolicy: submittedSearchTerm ? searchPolicy : 'cache-first',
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
export const withHouseholdPurchaseQueryWithFilter = withHook(useFilteredPurchases);

/** Everything that the household has ever bought. */
export const usePastPurchases = (searchTerm: string) =>
  usePages(PURCHASE_QUERY_WITH_FILTER, {
    pastPurchases: true,
    historyFilter: false,
    searchTerm: searchTerm || undefined,
    first: 30,
  });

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
export const withHouseholdPurchaseQuery = withHook(useRecipePurchases);

/** The purchases that serve a core ingredient, the closest first, and what has run out of them. */
export const usePantryMatches = (coreIngredientId?: string) =>
  useQuery(PANTRY_MATCHES_QUERY, {
    variables: { coreIngredientId: coreIngredientId ?? '' },
    skip: !coreIngredientId,
  });
