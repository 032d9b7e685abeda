import { client } from '../core/graphql/client';
import { refetch } from '../core/graphql/refetchQuerySilent';
import { request } from '../core/graphql/send';
import { logError } from '../core/logging/log';
import { knownUser, refetchUserQuerySilent } from '../core/user/currentUser';
import dayjs from '../core/utils/dayjs';
import { firstOfEach } from '../core/utils/firstOfEach';
import {
  EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
  SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
} from './catalog/orderImportCatalog';
import {
  STORE_CONNECTIONS_QUERY,
  type StoreConnectionNode,
  UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION,
} from './catalog/storeConnectionsCatalog';
import { SUPPORTED_STORES } from './supportedStores';

const knownConnections = () =>
  client.readQuery({ query: STORE_CONNECTIONS_QUERY })?.usersStoreConnections?.edges;

export const knownConnection = (storeConnectionId: string) =>
  knownConnections()?.find(({ node }) => node.id === storeConnectionId)?.node;

/** Orders are imported only on devices of the user who has signed in at the retailer. */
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
}) => !!nativeWebviewConnected && !!SUPPORTED_STORES[store.name];

/**
 * Another member has signed in at the retailer on their own phone, so this device can't use the
 * connection.
 */
export const isOfHousemate = (connection: {
  id: string;
  nativeWebviewConnected?: boolean | null;
}) => !!connection.nativeWebviewConnected && !isOwnStoreConnecton(connection.id);

/**
 * The status that users see. A housemate's session never exists on this device, so what counts is
 * whether it works on theirs.
 */
export const shownStatusOf = (connection: StoreConnectionNode) =>
  isOfHousemate(connection)
    ? connection.credentialsStatus
    : connection.credentialsStatusForCurrentDevice;

const MINUTES_BETWEEN_CHECKS = 30;

/** Whether it is time to look for new orders, in the foreground or in the background. */
export const isCheckDue = (lastChecked: string | null) =>
  !lastChecked || dayjs(lastChecked).isBefore(dayjs().subtract(MINUTES_BETWEEN_CHECKS, 'minute'));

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
      SUPPORTED_STORES[store.name] &&
      connection.user?.id === userId &&
      connection.credentialsStatusForCurrentDevice !== 'Not Connected',
  );
  return firstOfEach(eligible, ({ node }) => node.store.id);
}

/**
 * Returns the user's first connection that still uses a password, although the retailer's own page
 * could be used now.
 */
export const connectionToUpdate = () =>
  knownConnections()?.find(
    ({ node: { store, nativeWebviewConnected, user } }) =>
      store.nativeWebviewConnectEnabled &&
      !nativeWebviewConnected &&
      SUPPORTED_STORES[store.name] &&
      user?.id === knownUser()?.id,
  );

export async function refreshStoreConnectionsCache() {
  try {
    await refetch(STORE_CONNECTIONS_QUERY);
  } catch (error) {
    logError(error);
  }
}

/** Throws when the status could not be saved. */
export const updateCredentialsStatus = (
  storeConnectionId: string,
  credentialsStatus: 'Verified' | 'Invalid',
) =>
  request(UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION, {
    storeConnectionId,
    credentialsStatus,
  });

// Checks that the user has asked for pass `showFailure`, and the others only log their errors.

export async function updateScrapeStatus(
  storeConnectionId: string,
  scrapeStatus: string,
  onFailure: (error: unknown) => void = logError,
) {
  try {
    await request(SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION, { storeConnectionId, scrapeStatus });
  } catch (error) {
    onFailure(error);
  }
}

/** Asks the back end to check the connection soon. The query itself has this effect. */
export async function updateStoreConnectionScrapeAtTask(
  storeConnectionId: string,
  onFailure: (error: unknown) => void = logError,
) {
  try {
    await client.query({
      query: EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
      variables: { storeConnectionId },
      fetchPolicy: 'network-only',
    });
    await refreshStoreConnectionsCache();
  } catch (error) {
    onFailure(error);
  }
}

/**
 * The preferred store may have lost its connection, and only the back end knows, so the user is
 * read again.
 */
export async function refetchUserIfPreferredStoreNotConnected() {
  const preferredStore = knownUser()?.household?.preferredStore;
  const isConnected = knownConnections()?.some(({ node }) => node.store.id === preferredStore?.id);
  if (preferredStore && !isConnected) await refetchUserQuerySilent();
}
