import { importedRetailerOf } from 'backend/stores/retailerList';
import { call, delay, fork, put } from 'typed-redux-saga';
import { logError, logMessage } from '../../core/logging/log';
import {
  getLastUserInvoicesChecked,
  saveLastUserInvoicesChecked,
} from '../../core/storage/records';
import { isAppInBg } from '../../platform/services/appState';
import type { StoreConnectionEdge, StoreConnectionNode } from '../catalog/storeConnectionsCatalog';
import {
  getEligibleStoreConnections,
  isCheckDue,
  isRefused,
  knownConnections,
} from '../connectionStatus';
import { updateCredentialsStatus } from '../connectionUpdates';
import { loadProvider } from '../providers/loadProvider';
import { sendStoreWebviewInvoicesToServer } from '../storeConnectionActions';
import { reporter } from './orderDetails';

const CHECK_INTERVAL_MS = 300_000;

function* schedulePullStoreInvoicesAndSendThemToServer({
  id,
  store,
  ...connection
}: StoreConnectionNode) {
  const report = reporter(store);
  try {
    const retailer = importedRetailerOf(store.name);
    if (!retailer) return;
    const provider = yield* call(loadProvider, retailer, store);
    const status = connection.credentialsStatusForCurrentDevice;
    if (yield* call([provider, 'isUserLoggedInCookies'])) {
      if (status !== 'Verified' && !isRefused(connection)) {
        yield* call(() => updateCredentialsStatus(id, 'Verified'));
      }
      yield* put(
        sendStoreWebviewInvoicesToServer({ store, storeConnectionId: id, isScheduledTask: true }),
      );
    } else if (status === 'Invalid') {
      report('Not logged in. Credentials status already "Invalid", skipping mutation');
    } else {
      yield* call(() => updateCredentialsStatus(id, 'Invalid'));
      report('Not logged in. Updating credentials status to "Invalid"');
    }
  } catch (error) {
    logError(error);
  }
}

function* checkForInvoices() {
  const lastChecked = yield* call(getLastUserInvoicesChecked);
  logMessage(`Last checked for store invoices datetime: ${lastChecked}`);
  const isDue = isCheckDue(lastChecked);
  // The application may have been closed between a new sign-in and its first import.
  const isNew = ({ node }: StoreConnectionEdge) => !node.scrapeStatus;
  if (!isDue && !knownConnections()?.some(isNew)) {
    logMessage('Skipping store invoices check');
    return;
  }
  if (isAppInBg()) {
    logMessage('App is in background, skipping store invoices check');
    return;
  }
  logMessage('Checking for new invoices...');
  const connections = getEligibleStoreConnections().filter(edge => isDue || isNew(edge));
  if (connections.length === 0) {
    logMessage('No own store connections with nativeWebviewImportEnabled=True; skipping check');
    return;
  }
  for (const { node } of connections) {
    yield* fork(schedulePullStoreInvoicesAndSendThemToServer, node);
  }
  if (!isDue) return;
  const checkedAt = new Date().toISOString();
  yield* call(saveLastUserInvoicesChecked, checkedAt);
  logMessage(`Updated last checked datetime: ${checkedAt}`);
}

/** Looks for new orders now and again. */
export function* scheduleSendUserStoreConnectionOrdersFlow() {
  while (true) {
    try {
      yield* call(checkForInvoices);
    } catch (error) {
      logError(error);
    }
    yield* delay(CHECK_INTERVAL_MS);
  }
}
