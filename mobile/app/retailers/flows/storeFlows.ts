import { importedRetailerOf } from 'backend/stores/retailerList';
import type { Action } from 'redux';
import { actionChannel, call, delay, fork, put, select, take, takeEvery } from 'typed-redux-saga';
import {
  WEBSOCKET_EVENT_STORE_CONNECTION,
  WEBSOCKET_EVENT_STORE_ORDERS,
} from '../../core/actions/actionTypes';
import { initializeDeviceUUID } from '../../core/data/connection';
import { logError, logMessage } from '../../core/logging/log';
import {
  getLastUserInvoicesChecked,
  getStoreOrdersLastFullCrawl,
  saveLastUserInvoicesChecked,
  saveStoreOrdersLastFullCrawl,
} from '../../core/storage/records';
import { duringSession } from '../../core/store/duringSession';
import { showFailure } from '../../core/toast/failures';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { isAppInBg } from '../../platform/services/appState';
import type { StoreConnectionEdge, StoreConnectionNode } from '../catalog/storeConnectionsCatalog';
import {
  getEligibleStoreConnections,
  isCheckDue,
  isOwnStoreConnecton,
  isReadHere,
  isRefused,
  knownConnection,
  knownConnections,
} from '../connectionStatus';
import {
  refetchUserIfPreferredStoreNotConnected,
  refreshStoreConnectionsCache,
  updateCredentialsStatus,
  updateScrapeStatus,
  updateStoreConnectionScrapeAtTask,
} from '../connectionUpdates';
import { loadProvider } from '../providers/loadProvider';
import { keepRetailerSessionsApart } from '../retailerSessions';
import {
  SEND_STORE_WEBVIEW_INVOICES_TO_SERVER,
  sendStoreWebviewInvoicesToServer,
  UPDATE_STORE_CONNECTION_SCRAPE_AT,
  updateStoreConnectionScrapeAt,
} from '../storeConnectionActions';
import {
  addProcessedOrderIdsForStoreConnection,
  clearProcessedOrderIdsForStoreConnection,
  getStoreConnectionsState,
  setUpdatingStoreConnectionStatus,
} from '../storeConnectionsState';
import { promptUpdateInstantImportTask } from './instantImportPrompts';
import {
  paginateStoreConnectionOrders,
  processUnprocessedOrderIds,
  reporter,
  restoreProgress,
} from './orderCrawl';

const CHECK_INTERVAL_MS = 300_000;
const REPEATED_EVENT_MS = 30_000;
/** For this store, each device reads the whole order history once more. */
const STORE_TO_CRAWL_AGAIN = '3';

const now = () => new Date().toISOString();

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
  const checkedAt = now();
  yield* call(saveLastUserInvoicesChecked, checkedAt);
  logMessage(`Updated last checked datetime: ${checkedAt}`);
}

function* scheduleSendUserStoreConnectionOrdersFlow() {
  while (true) {
    try {
      yield* call(checkForInvoices);
    } catch (error) {
      logError(error);
    }
    yield* delay(CHECK_INTERVAL_MS);
  }
}

/**
 * The newest import of each connection, because a new sign-in doesn't wait for the import before
 * it.
 */
const newestImports = new Map<string, symbol>();

/** Reads the new orders of one connection from the retailer, and sends them to the back end. */
function* syncUserStoreConnectionOrdersTask({
  payload: { store, storeConnectionId, isScheduledTask },
}: ReturnType<typeof sendStoreWebviewInvoicesToServer>) {
  const report = reporter(store);
  yield* restoreProgress();
  // A new connection may be missing in the cache.
  if (!isOwnStoreConnecton(storeConnectionId)) yield* call(refreshStoreConnectionsCache);
  if (!isOwnStoreConnecton(storeConnectionId)) {
    report(`Store connection: ${storeConnectionId} does not belong to current user, skipping sync`);
    return;
  }
  const connected = knownConnection(storeConnectionId);
  if (connected && !isReadHere(connected)) {
    yield* put(updateStoreConnectionScrapeAt({ storeConnectionId }));
    return;
  }
  const { updatingStoreConnectionsStatus } = yield* select(getStoreConnectionsState);
  if (updatingStoreConnectionsStatus[storeConnectionId]) {
    report('Store update in progress...');
    return;
  }
  const retailer = importedRetailerOf(store.name);
  if (!retailer) return;

  const thisImport = Symbol();
  newestImports.set(storeConnectionId, thisImport);
  const isNewest = () => newestImports.get(storeConnectionId) === thisImport;
  yield* put(setUpdatingStoreConnectionStatus({ storeConnectionId, loading: true }));
  yield* put(updateStoreConnectionScrapeAt({ storeConnectionId }));
  let scrapeStatus = 'Error';
  try {
    const provider = yield* call(loadProvider, retailer, store);
    const connection = { store, storeConnectionId, provider };
    if (isScheduledTask) yield* processUnprocessedOrderIds(connection);
    report('Starting to re-paginate and send fresh invoices to server');
    if (store.id === STORE_TO_CRAWL_AGAIN) yield* readAllOrdersOnce(store.id, storeConnectionId);
    const result = yield* paginateStoreConnectionOrders({
      ...connection,
      isUrgent: !isScheduledTask,
    });
    if (!isNewest() || !isOwnStoreConnecton(storeConnectionId)) return;
    if (result?.captcha) scrapeStatus = 'Captcha Error';
    else if (!result?.error) {
      scrapeStatus = 'Done';
      if (isRefused(connected)) {
        yield* call(() => updateCredentialsStatus(storeConnectionId, 'Verified'));
      }
    } else if (result.isSignedOut || !(yield* call([provider, 'isUserLoggedInCookies']))) {
      yield* call(() => updateCredentialsStatus(storeConnectionId, 'Invalid'));
    }
  } catch (error) {
    logError(error);
    if (!isNewest()) return;
  }
  const onFailure = isScheduledTask ? logError : showFailure;
  yield* call(updateScrapeStatus, storeConnectionId, scrapeStatus, onFailure);
  // Any earlier, the screen would show the outcome of the import before this one.
  if (isNewest()) {
    yield* put(setUpdatingStoreConnectionStatus({ storeConnectionId, loading: false }));
  }
}

function* readAllOrdersOnce(storeId: string, storeConnectionId: string) {
  if (yield* call(getStoreOrdersLastFullCrawl, storeId)) return;
  yield* call(saveStoreOrdersLastFullCrawl, storeId, now());
  yield* put(clearProcessedOrderIdsForStoreConnection({ storeConnectionId }));
}

function* markProcessedOrders({ payload }: WebsocketEvent<'store_orders_processed'>) {
  const { still_pending, store_connection_id, processed_order_ids } = payload;
  if (still_pending) return;
  yield* put(
    addProcessedOrderIdsForStoreConnection({
      storeConnectionId: store_connection_id,
      orderIds: processed_order_ids,
    }),
  );
}

/** The back end may report the same change several times. */
function connectionEvents() {
  let last = { id: '', status: '', handledAt: 0 };
  return function* followConnection({ payload }: WebsocketEvent<'store_connection'>) {
    const event = {
      id: payload.store_connection_id,
      status: payload.credentials_status,
      handledAt: Date.now(),
    };
    const isRepeated =
      event.id === last.id &&
      event.status === last.status &&
      event.handledAt - last.handledAt < REPEATED_EVENT_MS;
    if (isRepeated) return;
    last = event;
    yield* put(setUpdatingStoreConnectionStatus({ storeConnectionId: event.id, loading: false }));
    yield* fork(refetchUserIfPreferredStoreNotConnected);
  };
}

type ImportRequest = ReturnType<typeof sendStoreWebviewInvoicesToServer>;

const isImportRequest = (action: Action): action is ImportRequest =>
  action.type === SEND_STORE_WEBVIEW_INVOICES_TO_SERVER;

/**
 * Scheduled imports run one after the other. An import that the user has requested starts at once.
 */
function* importInTurn() {
  yield* takeEvery(
    (action: Action) => isImportRequest(action) && !action.payload.isScheduledTask,
    syncUserStoreConnectionOrdersTask,
  );
  const scheduled = yield* actionChannel<ImportRequest>(
    (action: Action) => isImportRequest(action) && !!action.payload.isScheduledTask,
  );
  while (true) yield* call(syncUserStoreConnectionOrdersTask, yield* take(scheduled));
}

function* importOrdersFlow() {
  yield* takeEvery(WEBSOCKET_EVENT_STORE_CONNECTION, connectionEvents());
  yield* takeEvery(WEBSOCKET_EVENT_STORE_ORDERS, markProcessedOrders);
  yield* fork(importInTurn);
  yield* takeEvery(
    UPDATE_STORE_CONNECTION_SCRAPE_AT,
    ({ payload }: ReturnType<typeof updateStoreConnectionScrapeAt>) =>
      updateStoreConnectionScrapeAtTask(payload.storeConnectionId),
  );
  yield* call(keepRetailerSessionsApart);
  // The status of a connection depends on the device, so the device's id is needed first.
  yield* call(initializeDeviceUUID);
  yield* call(refreshStoreConnectionsCache);
  yield* fork(promptUpdateInstantImportTask);
  yield* call(scheduleSendUserStoreConnectionOrdersFlow);
}

/** Imports end with the session, because their orders must not be sent for the next user. */
export function* rootStores() {
  yield* duringSession(importOrdersFlow);
}
