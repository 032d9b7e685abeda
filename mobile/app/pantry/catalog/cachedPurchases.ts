import type { ApolloCache } from '@apollo/client';
import { client } from '../../core/data/client';
import type { VariablesOf } from '../../core/data/graphql';
import { answersBefore } from '../../core/data/read';
import { PANTRY_CATEGORY_SORT } from '../categoryTables';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './pantryCategoriesCatalog';
import {
  PANTRY_OVERVIEW,
  type PantryPurchaseEdge,
  PURCHASE_QUERY_WITH_FILTER,
} from './purchasesCatalog';

type PurchaseListFilter = Pick<
  VariablesOf<typeof PURCHASE_QUERY_WITH_FILTER>,
  'historyFilter' | 'searchTerm' | 'activeProductCategoryFilters'
>;

/** Removes purchases from one cached list. If that list was never loaded, nothing happens. */
export function optimisticUpdatePurchases(
  cache: ApolloCache,
  purchaseIds: readonly (string | null)[],
  { historyFilter, searchTerm, activeProductCategoryFilters }: PurchaseListFilter,
) {
  const removed = new Set(purchaseIds);
  cache.updateQuery(
    {
      query: PURCHASE_QUERY_WITH_FILTER,
      variables: { historyFilter, searchTerm, activeProductCategoryFilters },
    },
    known =>
      known && {
        ...known,
        householdPurchases: {
          ...known.householdPurchases,
          edges: known.householdPurchases.edges.filter(({ node }) => !removed.has(node.id)),
        },
      },
  );
}

export const cacheIdOf = (purchaseId: string) => `PurchaseNode:${purchaseId}`;

/**
 * Returns the purchases that the device knows of a category, or of the whole pantry, including
 * unsaved ones.
 */
export function shownPurchases(categoryId?: string): PantryPurchaseEdge['node'][] {
  const overview = client.readQuery(PANTRY_OVERVIEW)?.householdPantryCategories.edges ?? [];
  const categories = overview.filter(({ node }) => !categoryId || node.id === categoryId);
  const sortTypes = [null, ...Object.values(PANTRY_CATEGORY_SORT).map(({ value }) => value)];
  const lists = categories.flatMap(({ node }) =>
    sortTypes.flatMap(sortType => {
      const query = HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY;
      const list = client.readQuery({ query, variables: { categoryId: node.id, sortType } });
      return list?.householdPurchasesForPantryCategory.edges ?? [];
    }),
  );
  const known = [...categories.flatMap(({ node }) => node.purchases.edges), ...lists];
  return [...new Map(known.map(({ node }) => [node.id, node])).values()];
}

/** Returns the purchases that were in the pantry before the unsent changes. */
export function storedPurchases(): PantryPurchaseEdge['node'][] {
  const overviews = answersBefore(PANTRY_OVERVIEW.query);
  const categories = overviews.flatMap(({ edges }) => edges.map(({ node }) => node.purchases));
  const lists = answersBefore(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY);
  return [...categories, ...lists].flatMap(({ edges }) => edges.map(({ node }) => node));
}
