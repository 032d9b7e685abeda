import { usePages, useQuery } from '../../core/data/read';
import {
  ALL_STORES_QUERY,
  FIND_STORES_BY_ZIP_CODE_QUERY,
  PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY,
  STORE_LOCATIONS_QUERY,
  STORE_SEARCH_COLLECTION_QUERY,
} from './storesCatalog';

type StoreFilter = {
  /** Null for all stores, also those whose orders can't be imported. */
  canScrape?: boolean | null;
  canRequest?: boolean | null;
};

export const useAllStores = ({ canScrape, canRequest }: StoreFilter = {}) =>
  useQuery(ALL_STORES_QUERY, {
    variables: {
      canScrape: canScrape === null ? null : true,
      canRequest: canRequest ? true : null,
    },
  });

/** Branches near the ZIP code, and the retailers that have none. */
export const useStoresNearby = (zipCode?: string | null) =>
  useQuery(FIND_STORES_BY_ZIP_CODE_QUERY, {
    variables: { zipCode: zipCode ?? '' },
    skip: !zipCode,
  });

/** Reads a retailer's branches that match a search, such as a ZIP code. */
export const useBranches = (storeId: string, query: string) =>
  usePages(STORE_LOCATIONS_QUERY, { storeId, query });

/** A retailer's ready-made product searches. */
export const useStoreSearchCollections = (storeId: string) =>
  usePages(STORE_SEARCH_COLLECTION_QUERY, { storeId });

type Collection = { storeSearchCollectionId: string; cartId: string };

/** Returns the products that such a search finds in a cart's store. */
export const useCollectionProducts = ({ storeSearchCollectionId, cartId }: Collection) =>
  usePages(PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY, {
    storeSearchCollectionId: Number(storeSearchCollectionId),
    cartId: Number(cartId),
  });
