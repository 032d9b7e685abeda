import { useMemo } from 'react';
import { isSaved } from '../../core/data/change';
import { isNotFound, usePages, useQuery } from '../../core/data/read';
import { isConsumed } from '../../products/purchaseRecord';
import {
  type EditableCategoryEdge,
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
  HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
} from './pantryCategoriesCatalog';
import { PANTRY_OVERVIEW, type PantryCategoryEdge } from './purchasesCatalog';

/** Reads the pantry's categories, each with its first purchases. */
export const usePantryCategories = () => usePages(PANTRY_OVERVIEW.query, PANTRY_OVERVIEW.variables);

/**
 * Reads all pantry categories, including the hidden ones. Without a connection, the pantry's own
 * list is better than none.
 */
export function useAllPantryCategories() {
  const { data, error, loading } = useQuery(HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY);
  const visible = usePantryCategories().data;
  const known = data?.householdPantryCategories ?? (error && visible);
  const categories: readonly EditableCategoryEdge[] | undefined = known?.edges;
  return { categories, error, loading };
}

/**
 * Reads the purchases of one pantry category. Without a connection, those that the pantry's own
 * screen shows are better than none. They are all that a category has until it is saved.
 */
export function useCategoryPurchases(categoryId: string, sortType: string | null) {
  const isNew = !isSaved(categoryId);
  const list = usePages(
    HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    { categoryId, sortType },
    { skip: isNew },
  );
  const overview = usePantryCategories().data?.edges;
  const category = overview?.find(({ node }) => node.id === categoryId)?.node;
  const first = useMemo(() => category && firstPurchases(category), [category]);
  const isUnread = !list.data && (isNew || (list.error && !isNotFound(list.error)));
  return { ...list, data: isUnread ? (list.previousData ?? first) : list.data };
}

function firstPurchases({ purchases: { edges }, totalCount }: PantryCategoryEdge['node']) {
  const hasNextPage = edges.length < totalCount;
  const pageInfo = { hasNextPage, hasPreviousPage: false, startCursor: null, endCursor: null };
  return { edges, totalCount, pageInfo };
}

export type CategoryPurchases = NonNullable<ReturnType<typeof useCategoryPurchases>['data']>;

/** Purchases that were just used up stay in the list, but aren't counted. */
export const countInStock = ({ totalCount, edges }: CategoryPurchases) =>
  totalCount - edges.filter(({ node }) => isConsumed(node)).length;
