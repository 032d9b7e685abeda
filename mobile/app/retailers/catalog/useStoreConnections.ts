import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useEffect } from 'react';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { useQuery } from '../../core/graphql/useQuery';
import { STORE_CONNECTIONS_QUERY } from './storeConnectionsCatalog';

/** Reads the household's accounts at retailers. */
export function useStoreConnections(fetchPolicy?: WatchQueryFetchPolicy) {
  const { data, loading, error, refetch } = useQuery(STORE_CONNECTIONS_QUERY, { fetchPolicy });
  return { usersStoreConnections: data?.usersStoreConnections, loading, error, refetch };
}
export type StoreConnectionsQuery = ReturnType<typeof useStoreConnections>;

/**
 * Reads them again when a sheet opens. The marks on the pantry's tab show only what the cache
 * contains.
 */
export const useFreshStoreConnections = () =>
  useEffect(() => {
    refetchQuerySilent(STORE_CONNECTIONS_QUERY);
  }, []);
