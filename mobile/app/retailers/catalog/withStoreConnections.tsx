import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  CONNECT_STORE_MUTATION,
  CREATE_STORE_CONNECTION_MUTATION,
  STORE_CONNECTIONS_QUERY,
  UPDATE_STORE_CONNECTION_MUTATION,
} from './storeConnectionsCatalog';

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

/** Creates a connection after the user has signed in on the retailer's own page. */
export const useCreateStoreConnection = () => useSend(CREATE_STORE_CONNECTION_MUTATION);

/** Creates a connection with the user's name and password at the retailer. */
export function useConnectStore() {
  const connect = useSend(CONNECT_STORE_MUTATION);
  return (username: string, password: string, storeId: string) =>
    connect({ username, password, storeId });
}

export function useUpdateStoreConnection() {
  const update = useSend(UPDATE_STORE_CONNECTION_MUTATION);
  return (username: string, password: string, connectionId: string, cartTransfer?: boolean) =>
    update({ username, password, connectionId, cartTransfer });
}
