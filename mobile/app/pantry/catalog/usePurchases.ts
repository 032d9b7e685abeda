import { readOnce, usePages, useQuery } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import {
  HOUSEHOLD_PURCHASE_QUERY,
  PANTRY_MATCHES_QUERY,
  PURCHASE_BY_PRODUCT_ID_QUERY,
  PURCHASE_QUERY_WITH_FILTER,
} from './purchasesCatalog';

export const usePurchaseSearch = (searchTerm: string, first = 30) =>
  usePages(
    PURCHASE_QUERY_WITH_FILTER,
    { pastPurchases: false, historyFilter: false, searchTerm, first },
    // A search always asks the back end, because the pantry may have changed since the same search
    // was cached.
    { fetchPolicy: searchTerm ? 'network-only' : 'cache-first' },
  );

/** Reads the purchases that were used up, latest first. */
export const usePurchaseHistory = (searchTerm: string) =>
  usePages(
    PURCHASE_QUERY_WITH_FILTER,
    { pastPurchases: false, historyFilter: true, searchTerm, first: 30 },
    { fetchPolicy: searchTerm ? 'cache-and-network' : 'cache-first' },
  );

/** Reads everything that the household has ever bought. */
export const usePastPurchases = (searchTerm: string) =>
  usePages(PURCHASE_QUERY_WITH_FILTER, {
    pastPurchases: true,
    historyFilter: false,
    searchTerm: searchTerm || undefined,
    first: 30,
  });

/** Reads the purchases that match one of these core ingredients, or could replace it. */
export const usePurchasesForIngredients = (coreIngredientIds?: string[] | null) =>
  useQuery(HOUSEHOLD_PURCHASE_QUERY, {
    variables: { coreIngredientIds, substitutes: true, parents: true },
  });

/**
 * Reads the purchases that match a core ingredient, closest first, and those that have been used
 * up.
 */
export const usePantryMatches = (coreIngredientId?: string) =>
  useQuery(PANTRY_MATCHES_QUERY, {
    variables: { coreIngredientId: coreIngredientId ?? '' },
    skip: !coreIngredientId,
  });

/** Returns the household's purchase of a product, if there is one in the pantry. */
export const usePurchaseOf = (productId?: string) =>
  useQuery(PURCHASE_BY_PRODUCT_ID_QUERY, {
    variables: { productId: productId ?? '' },
    skip: !productId,
  }).data?.purchaseByProductId;

/** Like `usePurchaseOf`, for an action that can't go on without the answer. */
export const readPurchaseOf = (productId: string) =>
  readOnce(PURCHASE_BY_PRODUCT_ID_QUERY, { productId }).then(
    answer => answer.purchaseByProductId,
    logError,
  );
