import { client } from '../core/graphql/client';
import { refetch } from '../core/graphql/refetchQuerySilent';
import { logError } from '../core/logging/log';
import { knownUser, refetchUserQuerySilent } from '../core/user/currentUser';
import { firstOfEach } from '../core/utils/firstOfEach';
import {
  EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
  SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
} from './catalog/orderImportCatalog';
import {
  STORE_CONNECTIONS_QUERY,
  UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION,
} from './catalog/storeConnectionsCatalog';
import { SUPPORTED_STORES } from './supportedStores';

const knownConnections = () =>
  client.readQuery({ query: STORE_CONNECTIONS_QUERY })?.usersStoreConnections?.edges;

export const knownConnection = (storeConnectionId: string) =>
  knownConnections()?.find(({ node }) => node.id === storeConnectionId)?.node;

/** Orders are imported by the phone of the one who signed in at the retailer, and by no other. */
export function isOwnStoreConnecton(storeConnectionId: string) {
  const ownerId = knownConnection(storeConnectionId)?.user?.id;
  return ownerId !== undefined && ownerId === knownUser()?.id;
}

/** Others were connected with a name and a password, and the back end looks after them. */
export const isReadHere = ({
  nativeWebviewConnected,
  store,
}: {
  nativeWebviewConnected?: boolean | null;
  store: { name: string };
}) => !!nativeWebviewConnected && !!SUPPORTED_STORES[store.name];

/** The session of a housemate lives on their phone: on this device nothing can be done with it. */
export const isOfHousemate = (connection: {
  id: string;
  nativeWebviewConnected?: boolean | null;
}) => !!connection.nativeWebviewConnected && !isOwnStoreConnecton(connection.id);

/** The connections whose orders this device imports for the signed-in user, one for each store. */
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

/** The user's first account that the back end still reads, though the retailer's own page can be used now. */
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

/** Throws when the status was not stored: the caller has to know. */
export const updateCredentialsStatus = (
  storeConnectionId: string,
  credentialsStatus: 'Verified' | 'Invalid',
) =>
  client.mutate({
    mutation: UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION,
    variables: { storeConnectionId, credentialsStatus },
  });

export async function updateScrapeStatus(storeConnectionId: string, scrapeStatus: string) {
  try {
    await client.mutate({
      mutation: SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
      variables: { storeConnectionId, scrapeStatus },
    });
  } catch (error) {
    logError(error);
  }
}

/** Asks the back end to look at the connection soon; the question itself has that effect. */
export async function updateStoreConnectionScrapeAtTask(storeConnectionId: string) {
  try {
    await client.query({
      query: EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
      variables: { storeConnectionId },
      fetchPolicy: 'network-only',
    });
  } catch (error) {
    logError(error);
  }
}

/** Only the back end knows whether the preferred store still has a connection. */
export async function refetchUserIfPreferredStoreNotConnected() {
  const preferredStore = knownUser()?.household?.preferredStore;
  const isConnected = knownConnections()?.some(({ node }) => node.store.id === preferredStore?.id);
  if (preferredStore && !isConnected) await refetchUserQuerySilent();
}
