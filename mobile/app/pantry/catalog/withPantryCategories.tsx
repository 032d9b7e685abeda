import { LONGEST_PAGES } from '../../core/graphql/keepListLength';
import { useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import { isConsumed } from '../../products/purchaseRecord';
import {
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
} from './pantryCategoriesCatalog';

export function useAllPantryCategories() {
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
export const withHouseholdPantryAllCategoriesQuery = withHook(useAllPantryCategories);

type CategoryPurchasesProps = { categoryId: string; sortType?: string | null };

/** The purchases of one category of the pantry. */
export function useCategoryPurchases({ categoryId, sortType }: CategoryPurchasesProps) {
  const { data, loading, error, refetch, fetchMore } = useQuery(
    HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    { variables: { categoryId, sortType } },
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

export type CategoryPurchases = NonNullable<
  WithCategoryPurchases['householdPurchasesForPantryCategory']
>;

/** What was removed a moment ago still stands in the list. */
export const countInStock = ({ totalCount, edges }: CategoryPurchases) =>
  totalCount - edges.filter(({ node }) => isConsumed(node)).length;
