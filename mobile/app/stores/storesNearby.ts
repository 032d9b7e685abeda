import { uniqueBy } from '../core/utils/uniqueBy';
import type { StoreConnectionEdge } from '../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../retailers/catalog/storeFields';
import { connectionTo } from '../retailers/connectionStatus';
import type { StoresNearby } from './catalog/storesCatalog';

const uniqueById = (stores: readonly StoreNode[]) => uniqueBy(stores, ({ id }) => id);

/** The retailers with a branch near the ZIP code, each once. */
export const retailersWithBranch = (nearby?: StoresNearby) =>
  uniqueById((nearby?.findStoreLocationsByZipCode.edges ?? []).map(({ node }) => node.store));

/**
 * Returns the retailers with branches or delivery there. Those with a sign-in on their own page
 * come first.
 */
export function retailersIn(nearby?: StoresNearby) {
  const stores = uniqueById([
    ...retailersWithBranch(nearby),
    ...(nearby?.locationlessStores.edges ?? []).map(({ node }) => node),
  ]);
  return [
    ...stores.filter(store => store.nativeWebviewConnectEnabled),
    ...stores.filter(store => !store.nativeWebviewConnectEnabled),
  ];
}

/**
 * What the list of stores shows: the preferred one first, connected or not, and each retailer once. If
 * several members have an account there, each can be opened; the user's own one comes first.
 */
export function arrangeStores(
  connections: readonly StoreConnectionEdge[],
  nearby: StoresNearby | undefined,
  preferredStoreId?: string,
) {
  const isPreferred = (store: { id: string }) => store.id === preferredStoreId;
  const isConnected = (store: { id: string }) =>
    connections.some(({ node }) => node.store.id === store.id);
  const unconnected = retailersIn(nearby).filter(store => !isConnected(store));
  const toPreferred = connections.filter(({ node }) => isPreferred(node.store));
  const first = connectionTo(toPreferred, preferredStoreId);
  return {
    preferredStoreConnections: first ? [first, ...toPreferred.filter(edge => edge !== first)] : [],
    preferredStore: unconnected.find(isPreferred),
    storeConnections: connections.filter(({ node }) => !isPreferred(node.store)),
    otherStores: unconnected.filter(store => !isPreferred(store)),
  };
}
