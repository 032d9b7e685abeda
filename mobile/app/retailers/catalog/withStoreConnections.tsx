import { useQuery } from '@apollo/client/react';
import { withHook } from '../../core/withHook';
import { INVOICE_INFO_PAST_MONTH_QUERY, STORE_CONNECTIONS_QUERY } from './storeConnectionsCatalog';

function useStoreConnections(fetchPolicy: 'cache-and-network' | 'cache-first' | 'cache-only') {
  const { data, loading, error } = useQuery(STORE_CONNECTIONS_QUERY, { fetchPolicy });
  return { usersStoreConnections: data?.usersStoreConnections, loading, error };
}
export type StoreConnectionsQuery = ReturnType<typeof useStoreConnections>;

export type WithStoreConnections = { data: StoreConnectionsQuery };
/** Asks anew whenever the screen opens: the state of a connection changes by itself. */
export const withStoreConnections = withHook(() => ({
  data: useStoreConnections('cache-and-network'),
}));

export type WithStoreConnectionsQuery = { usersStoreConnectionsQuery: StoreConnectionsQuery };
export const withStoreConnectionsCacheFirst = withHook(() => ({
  usersStoreConnectionsQuery: useStoreConnections('cache-first'),
}));
export const withStoreConnectionsCacheOnly = withHook(() => ({
  usersStoreConnectionsQuery: useStoreConnections('cache-only'),
}));

const useInvoiceInfoPastMonth = () => ({
  invoiceInfoPastMonthQuery: useQuery(INVOICE_INFO_PAST_MONTH_QUERY),
});
export type WithInvoiceInfoPastMonthQuery = ReturnType<typeof useInvoiceInfoPastMonth>;
export const withInvoiceInfoPastMonthQuery = withHook(useInvoiceInfoPastMonth);
