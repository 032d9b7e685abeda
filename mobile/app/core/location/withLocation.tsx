import { useQuery } from '../graphql/useQuery';
import { useSend } from '../graphql/useSend';
import { withHook } from '../withHook';
import { DELIVERY_ADDRESSES_QUERY, LOCATION_MUTATION, LOCATION_QUERY } from './locationCatalog';

const withLocation = (fetchPolicy?: 'cache-only' | 'network-only') =>
  withHook(() => ({ locationQuery: useQuery(LOCATION_QUERY, { fetchPolicy }) }));
export const withLocationQuery = withLocation();
export const withLocationQueryCacheOnly = withLocation('cache-only');
export const withLocationQueryNetworkOnly = withLocation('network-only');

export const withLocationMutation = withHook(() => ({
  locationMutation: useSend(LOCATION_MUTATION, () => [{ query: LOCATION_QUERY }]),
}));

export const withDeliveryAddressesQuery = withHook(() => ({
  deliveryAddressesQuery: useQuery(DELIVERY_ADDRESSES_QUERY),
}));
