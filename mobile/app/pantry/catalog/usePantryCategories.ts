import { usePages } from '../../core/graphql/usePages';
import { useQuery } from '../../core/graphql/useQuery';
import { isConsumed } from '../../products/purchaseRecord';
import {
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
} from './pantryCategoriesCatalog';
import { PANTRY_OVERVIEW } from './purchasesCatalog';

/** Reads the pantry's categories, each with its first purchases. */
export const usePantryCategories = () => usePages(PANTRY_OVERVIEW.query, PANTRY_OVERVIEW.variables);

/** Reads all pantry categories, including the hidden ones. */
export const useAllPantryCategories = () => useQuery(HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY);

/** Reads the purchases of one pantry category. */
export const useCategoryPurchases = (categoryId: string, sortType: string | null) =>
  usePages(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, { categoryId, sortType });

export type CategoryPurchases = NonNullable<ReturnType<typeof useCategoryPurchases>['data']>;

/** Purchases that were just used up stay in the list, but aren't counted. */
export const countInStock = ({ totalCount, edges }: CategoryPurchases) =>
  totalCount - edges.filter(({ node }) => isConsumed(node)).length;
