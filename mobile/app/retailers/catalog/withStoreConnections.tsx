import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { INVOICE_INFO_PAST_MONTH_QUERY, STORE_CONNECTIONS_QUERY } from './storeConnectionsCatalog';

function useStoreConnections(fetchPolicy: 'cache-and-network' | 'cache-first' | 'cache-only') {
  const { data, loading, error } = useQuery(STORE_CONNECTIONS_QUERY, { fetchPolicy });
  return { usersStoreConnections: data?.usersStoreConnections, loading, error };
}

export type StoreConnectionsQuery = ReturnType<typeof useStoreConnections>;

export type WithStoreConnections = { data: StoreConnectionsQuery };

/** Asks anew whenever the screen opens: the state of a connection changes by itself. */
export function withStoreConnections<Props extends WithStoreConnections>(
  Screen: ComponentType<Props>,
) {
  return function StoreConnections(props: Omit<Props, keyof WithStoreConnections>) {
    return <Screen {...(props as Props)} data={useStoreConnections('cache-and-network')} />;
  };
}

export type WithStoreConnectionsQuery = { usersStoreConnectionsQuery: StoreConnectionsQuery };

const getWithStoreConnections =
  (fetchPolicy: 'cache-first' | 'cache-only') =>
  <Props extends WithStoreConnectionsQuery>(Screen: ComponentType<Props>) =>
    function StoreConnections(props: Omit<Props, keyof WithStoreConnectionsQuery>) {
      return (
        <Screen
          {...(props as Props)}
          usersStoreConnectionsQuery={useStoreConnections(fetchPolicy)}
        />
      );
    };

export const withStoreConnectionsCacheFirst = getWithStoreConnections('cache-first');
export const withStoreConnectionsCacheOnly = getWithStoreConnections('cache-only');

const useInvoiceInfoPastMonth = () => useQuery(INVOICE_INFO_PAST_MONTH_QUERY);

export type WithInvoiceInfoPastMonthQuery = {
  invoiceInfoPastMonthQuery: ReturnType<typeof useInvoiceInfoPastMonth>;
};

export function withInvoiceInfoPastMonthQuery<Props extends WithInvoiceInfoPastMonthQuery>(
  Screen: ComponentType<Props>,
) {
  return function InvoiceInfoPastMonth(props: Omit<Props, keyof WithInvoiceInfoPastMonthQuery>) {
    return <Screen {...(props as Props)} invoiceInfoPastMonthQuery={useInvoiceInfoPastMonth()} />;
  };
}
