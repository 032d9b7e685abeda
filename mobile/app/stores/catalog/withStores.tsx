import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import {
  ALL_STORES_QUERY,
  FIND_STORES_BY_ZIP_CODE_QUERY,
  PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY,
  SAVE_STORE_LOCATION_MUTATION,
  STORE_LOCATIONS_QUERY,
  STORE_REQUESTS_MUTATION,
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

type LocationSearch = { storeId?: string; query?: string };

/** A retailer's branches, found by ZIP code or address. */
export function useStoreLocations({ storeId, query }: LocationSearch) {
  const storeLocationsQuery = useQuery(STORE_LOCATIONS_QUERY, { variables: { storeId, query } });
  const { data, fetchMore } = storeLocationsQuery;
  return {
    storeLocationsQuery,
    fetchMore: () =>
      fetchMore({ variables: { endCursor: data?.storeLocations.pageInfo.endCursor } }),
  };
}

export const useSaveStoreLocation = () => useSend(SAVE_STORE_LOCATION_MUTATION);

export function useRequestStores() {
  const request = useSend(STORE_REQUESTS_MUTATION);
  return (stores: string[]) => request({ stores });
}

/** A retailer's ready-made product searches. */
export function useStoreSearchCollections({ storeId }: { storeId?: string }) {
  const { data, error, loading, refetch, fetchMore } = useQuery(STORE_SEARCH_COLLECTION_QUERY, {
    variables: { storeId },
    skip: !storeId,
  });
  return {
    storeSearchCollection: data?.storeSearchCollection,
    error,
    loading,
    refetch,
    fetchMore: () =>
      fetchMore({ variables: { endCursor: data?.storeSearchCollection.pageInfo.endCursor } }),
  };
}

type Collection = { storeSearchCollectionId: string; cartId?: string };

export function useCollectionProducts({ storeSearchCollectionId, cartId }: Collection) {
  const { data, error, loading, refetch, fetchMore } = useQuery(
    PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY,
    {
      variables: {
        storeSearchCollectionId: Number(storeSearchCollectionId),
        cartId: cartId ? Number(cartId) : undefined,
      },
    },
  );
  return {
    productsForStoreSearchCollection: data?.productsForStoreSearchCollection,
    error,
    loading,
    refetch,
    fetchMore: () =>
      fetchMore({
        variables: { endCursor: data?.productsForStoreSearchCollection.pageInfo.endCursor },
      }),
  };
}
