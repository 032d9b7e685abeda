import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import { STORE_CONNECTIONS_QUERY } from './storeConnectionsCatalog';

/** Reads the household's accounts at retailers. */
export function useStoreConnections(fetchPolicy?: WatchQueryFetchPolicy) {
  const { data, loading, error, refetch } = useQuery(STORE_CONNECTIONS_QUERY, { fetchPolicy });
  return { usersStoreConnections: data?.usersStoreConnections, loading, error, refetch };
}
export type StoreConnectionsQuery = ReturnType<typeof useStoreConnections>;

export type WithStoreConnections = { data: StoreConnectionsQuery };
export const withStoreConnections = withHook(() => ({ data: useStoreConnections() }));

export type WithStoreConnectionsQuery = { usersStoreConnectionsQuery: StoreConnectionsQuery };
export const withStoreConnectionsCacheFirst = withHook(() => ({
  usersStoreConnectionsQuery: useStoreConnections(),
}));
