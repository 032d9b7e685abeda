import { importedRetailerOf } from 'backend/stores/retailerList';
import { client } from '../core/data/client';
import { knownUser } from '../core/user/currentUser';
import { nameOf } from '../core/user/nameOf';
import dayjs from '../core/utils/dayjs';
import { uniqueBy } from '../core/utils/uniqueBy';
import {
  STORE_CONNECTIONS_QUERY,
  type StoreConnectionNode,
} from './catalog/storeConnectionsCatalog';

/** Returns the store connections, without those whose deletion waits to be sent. */
export const knownConnections = () =>
  client.readQuery({ query: STORE_CONNECTIONS_QUERY }, true)?.usersStoreConnections?.edges;

export const knownConnection = (storeConnectionId: string) =>
  knownConnections()?.find(({ node }) => node.id === storeConnectionId)?.node;

/**
 * Whether the account at the retailer is the signed-in user's. Only its owner can sign in to it, and
 * orders from a retailer's own page are only imported on the owner's devices.
 */
export function isOwnStoreConnecton(storeConnectionId: string) {
  const ownerId = knownConnection(storeConnectionId)?.user?.id;
  return ownerId !== undefined && ownerId === knownUser()?.id;
}

/**
 * Whether the device imports the orders itself. Connections with a name and a password are handled
 * by the back end.
 */
export const isReadHere = ({
  nativeWebviewConnected,
  store,
}: {
  nativeWebviewConnected?: boolean | null;
  store: { name: string };
}) => !!nativeWebviewConnected && !!importedRetailerOf(store.name);

/**
 * Another member has signed in at the retailer on their own phone, so this device can't use the
 * connection.
 */
export const isOfHousemate = (connection: {
  id: string;
  nativeWebviewConnected?: boolean | null;
}) => !!connection.nativeWebviewConnected && !isOwnStoreConnecton(connection.id);

/** Whose account a connection uses: "Nora". */
export const ownerOf = ({ user }: { user?: { firstName?: string | null } | null }) => nameOf(user);

/**
 * The status that users see. What counts for a housemate's account is whether it works for them, not
 * on this device.
 */
export const shownStatusOf = (connection: StoreConnectionNode) =>
  isOwnStoreConnecton(connection.id)
    ? connection.credentialsStatusForCurrentDevice
    : connection.credentialsStatus;

/**
 * Returns the connection to a store that counts for the user: their own one, or else a housemate's.
 * Several members can have an account at the same store.
 */
export function connectionTo<Edge extends { node: { id: string; store: { id: string } } }>(
  edges: readonly Edge[],
  storeId?: string,
) {
  const toStore = edges.filter(({ node }) => node.store.id === storeId);
  return toStore.find(({ node }) => isOwnStoreConnecton(node.id)) ?? toStore[0];
}

const REFUSALS = ['Invalid', 'Exception'];

/**
 * Whether the retailer has refused the last import. Cookies can remain after it has ended their
 * session, so such a connection is only verified again when an import has worked.
 */
export const isRefused = (connection?: { credentialsStatusForCurrentDevice?: string | null }) =>
  REFUSALS.includes(connection?.credentialsStatusForCurrentDevice ?? '');

const MINUTES_BETWEEN_CHECKS = 30;

/**
 * Whether it is time to look for new orders, in the foreground or in the background. A last check
 * in the future was made while the phone's clock was wrong.
 */
export function isCheckDue(lastChecked: string | null) {
  const minutes = dayjs().diff(lastChecked ?? 0, 'minute', true);
  return minutes < 0 || minutes > MINUTES_BETWEEN_CHECKS;
}

/**
 * Returns the connections whose orders this device imports for the signed-in user, one for each
 * store.
 */
export function getEligibleStoreConnections() {
  const edges = knownConnections();
  const userId = knownUser()?.id;
  if (!edges || !userId) throw new Error('The store connections are not known yet');
  const eligible = edges.filter(
    ({ node: { store, ...connection } }) =>
      connection.nativeWebviewConnected &&
      store.nativeWebviewImportEnabled &&
      importedRetailerOf(store.name) &&
      connection.user?.id === userId &&
      connection.credentialsStatusForCurrentDevice !== 'Not Connected',
  );
  return uniqueBy(eligible, ({ node }) => node.store.id);
}

const DAYS_UNTIL_UPDATE = 7;

/**
 * Returns the user's first connection that still uses a password, although the retailer's own page
 * could be used now. Whoever has just connected an account isn't asked to do it again.
 */
export const connectionToUpdate = () =>
  knownConnections()?.find(
    ({ node: { store, nativeWebviewConnected, connectionCreated, user } }) =>
      store.nativeWebviewConnectEnabled &&
      !nativeWebviewConnected &&
      dayjs().diff(connectionCreated ?? 0, 'day') >= DAYS_UNTIL_UPDATE &&
      importedRetailerOf(store.name) &&
      user?.id === knownUser()?.id,
  );
