import { importedRetailerOf } from 'backend/stores/retailerList';
import { all, call, cancel, delay, fork, put, race, select, takeEvery } from 'typed-redux-saga';
import { track } from '../../core/analytics/track';
import { logError, logMessage } from '../../core/logging/log';
import {
  getLastUserInvoicesCheckedBackground,
  saveLastUserInvoicesCheckedBackground,
} from '../../core/storage/records';
import { appStore } from '../../core/store/appStore';
import { duringSession } from '../../core/store/duringSession';
import { followSocket, type GeneralWebsocketMessage } from '../../core/websocket/generalChannel';
import { backgroundRefresh } from '../../platform/services/backgroundRefresh';
import type { StoreConnectionNode } from '../catalog/storeConnectionsCatalog';
import { getEligibleStoreConnections, isCheckDue, isRefused } from '../connectionStatus';
import {
  updateCredentialsStatus,
  updateScrapeStatus,
  updateStoreConnectionScrapeAtTask,
} from '../connectionUpdates';
import type { InvoiceIdsPage, ProviderArgs } from '../providers/exchange';
import { loadProvider } from '../providers/loadProvider';
import type { StoreProvider } from '../providers/StoreProvider';
import {
  addProcessedOrderIdsForStoreConnection,
  getStoreConnectionsState,
} from '../storeConnectionsState';
import { restoreProgress } from './orderCrawl';
import { type Connection, pullAndSendInvoiceDetailsToServer, reporter } from './orderDetails';

const MINUTES_BETWEEN_RUNS = 15;
const FIRST_HOUR = 6;
const LONGEST_RUN_MS = 25_000;
const NEWEST_ORDERS = 3;

const MAYBE_UNSUPPORTED = 'Check error above or pullStoreInvoiceIds not supported yet?';

const CHECK_ORDERS_IN_BACKGROUND = 'CHECK_ORDERS_IN_BACKGROUND';

/** `finish` must be called to tell the system that the background work has ended. */
const orderCheck = (finish: () => void) =>
  ({ type: CHECK_ORDERS_IN_BACKGROUND, payload: { finish } }) as const;

const backgroundReporter = (store: Connection['store']) => reporter(store, '-BackgroundTask');

/**
 * Reads the newest orders on the first page. For retailers with two lists of orders, it is called
 * for each list.
 */
function* readFirstPage(
  { store, storeConnectionId, provider }: Connection & { provider: StoreProvider },
  args?: ProviderArgs,
) {
  const report = backgroundReporter(store);
  const { orderIdsForStoreConnection } = yield* select(getStoreConnectionsState);
  const { processedOrderIds = {} } = orderIdsForStoreConnection[storeConnectionId] ?? {};
  report('Pulling invoices for first page');
  const page = yield* call([provider, 'pullStoreInvoiceIds'], {
    storeConnectionId,
    args,
    skipStatusUpdate: true,
  });
  if (!page) report(`No pullStoreInvoiceIds response. ${MAYBE_UNSUPPORTED}`);
  if (!page || page.error || page.captcha) return page;
  const newest = [...new Set(page.orderIds)].slice(0, NEWEST_ORDERS);
  const orderIds = newest.filter(id => !(id in processedOrderIds));
  if (newest.length === 0) {
    report(`No orderIds from response. ${MAYBE_UNSUPPORTED}`);
  } else if (orderIds.length === 0) {
    report(`All priority order ids processed: ${newest}`);
  } else {
    report(`Processing first page order ids with priority: ${orderIds}`);
    yield* pullAndSendInvoiceDetailsToServer({
      store,
      storeConnectionId,
      provider,
      orderIds,
      orderDetailsArgs: page.orderDetailsArgs ?? {},
      shouldDelay: false,
      skipStatusUpdate: true,
    });
  }
  track('BACKGROUND_STORE_CHECK', { store_name: store.name ?? '', item_count: orderIds.length });
  report('finished pulling first page');
  return page;
}

/**
 * Returns where the list continues if its first page has hardly any orders. In January, Amazon's
 * begins with a new year, and the newest orders are those of December.
 */
const restOfNewest = ({ orderIds, hasNextOrdersPage, nextPageArgs }: InvoiceIdsPage) =>
  hasNextOrdersPage && orderIds.length < NEWEST_ORDERS ? nextPageArgs : undefined;

function* checkConnection({ id, store, ...connection }: StoreConnectionNode) {
  const report = backgroundReporter(store);
  try {
    const retailer = importedRetailerOf(store.name);
    if (!retailer) return;
    const provider = yield* call(loadProvider, retailer, store);
    if (!(yield* call([provider, 'isUserLoggedInCookies']))) {
      report('Not logged in or token expired.');
      return;
    }
    const wasRefused = isRefused(connection);
    if (connection.credentialsStatusForCurrentDevice !== 'Verified' && !wasRefused) {
      yield* call(() => updateCredentialsStatus(id, 'Verified'));
    }
    yield* call(updateStoreConnectionScrapeAtTask, id);
    report('Starting to re-paginate and send fresh invoices to server');
    const checked = { store, storeConnectionId: id, provider };
    let page = yield* readFirstPage(checked);
    const next = page && !page.error && (page.differentTypePaginationArgs ?? restOfNewest(page));
    if (next) page = yield* readFirstPage(checked, next);
    // Some lists can't be read in the background, and some sessions can't be renewed there. That
    // says nothing about the connection.
    if (!page || provider.isSignedOut(page)) return;
    if (wasRefused && !page.error && !page.captcha) {
      yield* call(() => updateCredentialsStatus(id, 'Verified'));
    }
    const failure = page.captcha ? 'Captcha Error' : 'Error';
    yield* call(updateScrapeStatus, id, page.error ? failure : 'Done');
  } catch (error) {
    logError(error);
  }
}

function* checkAllConnections() {
  const lastChecked = yield* call(getLastUserInvoicesCheckedBackground);
  logMessage(`[BackgroundTask] Last checked for store invoices datetime: ${lastChecked}`);
  if (!isCheckDue(lastChecked)) {
    logMessage('[BackgroundTask] Skipping store invoices check');
    return;
  }
  const connections = getEligibleStoreConnections();
  if (connections.length === 0) {
    logMessage(
      '[BackgroundTask] No own store connections with nativeWebviewImportEnabled=True; skipping check',
    );
    return;
  }
  yield* restoreProgress();
  yield* all(connections.map(({ node }) => call(checkConnection, node)));
  const checkedAt = new Date().toISOString();
  yield* call(saveLastUserInvoicesCheckedBackground, checkedAt);
  logMessage(`[BackgroundTask] Updated last checked datetime: ${checkedAt}`);
}

function* takeProcessedOrders(message: GeneralWebsocketMessage) {
  if (message.payload_type !== 'store_orders_processed' || message.still_pending) return;
  const { store_connection_id: storeConnectionId, processed_order_ids: orderIds } = message;
  if (orderIds.length === 0) return;
  yield* put(addProcessedOrderIdsForStoreConnection({ storeConnectionId, orderIds }));
}

/** Opens its own socket, because the application's channel may be closed in the background. */
function* hearOfProcessedOrders() {
  try {
    yield* call(followSocket, takeProcessedOrders);
  } catch (error) {
    logError(error);
  }
}

function* runInBackground({ payload: { finish } }: ReturnType<typeof orderCheck>) {
  try {
    const hour = new Date().getHours();
    if (hour < FIRST_HOUR) {
      logMessage(`[BackgroundFetch] skipping purchases check for hour: ${hour}`);
      return;
    }
    logMessage('[BackgroundFetch] running task logic');
    const channel = yield* fork(hearOfProcessedOrders);
    const [, isTooLate] = yield* race([call(checkAllConnections), delay(LONGEST_RUN_MS, true)]);
    if (isTooLate) logMessage('[BackgroundFetch] hit timeout');
    yield* cancel(channel);
  } catch (error) {
    logError(error);
  } finally {
    finish();
  }
}

/** Resolves when the newest orders have been read, or when the time for that is over. */
export const checkOrdersInBackground = () =>
  new Promise<void>(finish => {
    appStore.dispatch(orderCheck(finish));
  });

async function initBackgroundFetch() {
  if (await backgroundRefresh.isDenied()) logMessage('[BackgroundFetch] disabled by user');
  else await backgroundRefresh.schedule(MINUTES_BETWEEN_RUNS);
}

/** Checks regularly for new orders while the application is in the background. */
export function* rootBackgroundTasks() {
  yield* takeEvery(CHECK_ORDERS_IN_BACKGROUND, runInBackground);
  yield* duringSession(function* register() {
    yield* call(initBackgroundFetch);
  });
}
