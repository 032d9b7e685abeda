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

/** Accounts of several members at one store stand together, the user's own one first. */
const byStore = (connections: readonly StoreConnectionEdge[]) =>
  [...Map.groupBy(connections, ({ node }) => node.store.id)].flatMap(([storeId, accounts]) => {
    const first = connectionTo(accounts, storeId);
    return accounts.toSorted((a, b) => Number(b === first) - Number(a === first));
  });

/**
 * What the list of stores shows: the preferred one first, connected or not, and each retailer once.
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
  const accounts = byStore(connections);
  return {
    preferredStoreConnections: accounts.filter(({ node }) => isPreferred(node.store)),
    preferredStore: unconnected.find(isPreferred),
    storeConnections: accounts.filter(({ node }) => !isPreferred(node.store)),
    otherStores: unconnected.filter(store => !isPreferred(store)),
  };
}
