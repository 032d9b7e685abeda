import { importedRetailerOf } from 'backend/stores/retailerList';
import { call, put, select } from 'typed-redux-saga';
import { logError } from '../../core/logging/log';
import {
  getStoreOrdersLastFullCrawl,
  saveStoreOrdersLastFullCrawl,
} from '../../core/storage/records';
import { showFailure } from '../../core/toast/failures';
import { isOwnStoreConnecton, isReadHere, isRefused, knownConnection } from '../connectionStatus';
import {
  refreshStoreConnectionsCache,
  updateCredentialsStatus,
  updateScrapeStatus,
} from '../connectionUpdates';
import { loadProvider } from '../providers/loadProvider';
import {
  type sendStoreWebviewInvoicesToServer,
  updateStoreConnectionScrapeAt,
} from '../storeConnectionActions';
import {
  clearProcessedOrderIdsForStoreConnection,
  getStoreConnectionsState,
  setUpdatingStoreConnectionStatus,
} from '../storeConnectionsState';
import {
  paginateStoreConnectionOrders,
  processUnprocessedOrderIds,
  restoreProgress,
} from './orderCrawl';
import { reporter } from './orderDetails';

/** For this store, each device reads the whole order history once more. */
const STORE_TO_CRAWL_AGAIN = '3';

/**
 * The newest import of each connection, because a new sign-in doesn't wait for the import before
 * it.
 */
const newestImports = new Map<string, symbol>();

/** Reads the new orders of one connection from the retailer, and sends them to the back end. */
export function* syncUserStoreConnectionOrdersTask({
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
  yield* call(saveStoreOrdersLastFullCrawl, storeId, new Date().toISOString());
  yield* put(clearProcessedOrderIdsForStoreConnection({ storeConnectionId }));
}
