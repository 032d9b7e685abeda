import { readNow, refetch } from '../core/data/read';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import { knownUser, refetchUserQuerySilent } from '../core/user/currentUser';
import {
  EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
  SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
} from './catalog/orderImportCatalog';
import {
  STORE_CONNECTIONS_QUERY,
  UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION,
} from './catalog/storeConnectionsCatalog';
import { knownConnections } from './connectionStatus';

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
    await readNow(EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY, { storeConnectionId });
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
