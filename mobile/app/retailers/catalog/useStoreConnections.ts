import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useQuery } from '../../core/data/read';
import { STORE_CONNECTIONS_QUERY } from './storeConnectionsCatalog';

/** Reads the household's accounts at retailers. */
export function useStoreConnections(fetchPolicy?: WatchQueryFetchPolicy) {
  const { data, loading, error, refetch } = useQuery(STORE_CONNECTIONS_QUERY, { fetchPolicy });
  return { usersStoreConnections: data?.usersStoreConnections, loading, error, refetch };
}
export type StoreConnectionsQuery = ReturnType<typeof useStoreConnections>;
