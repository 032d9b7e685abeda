import { call, put, select } from 'typed-redux-saga';
import { logError } from '../../core/logging/log';
import { statePersistor } from '../../core/store/appStore';
import { isOwnStoreConnecton } from '../connectionStatus';
import type { ProviderArgs } from '../providers/exchange';
import type { StoreProvider } from '../providers/StoreProvider';
import {
  addProcessedOrderIdsForStoreConnection,
  addUnprocessedOrderIdsForStoreConnection,
  type ConnectionOrders,
  getStoreConnectionsState,
  isOrderDue,
} from '../storeConnectionsState';
import {
  type Connection,
  type DetailsArgs,
  pullAndSendInvoiceDetailsToServer,
  reporter,
} from './orderDetails';

const ORDERS_WITH_PRIORITY = 3;
/** Until an order is picked up, stores replace products in it or leave some out. */
const ORDERS_THAT_MAY_CHANGE = 3;
const READ_AGAIN_AFTER_MS = 20 * 3_600_000;
/** Earlier versions stored orders without an id under this key. */
const NO_ID = 'undefined';

type CrawlResult = { captcha?: true; error?: true; isSignedOut?: boolean } | undefined;

/**
 * Waits for the stored progress of earlier imports. Without it, the whole order history would be
 * read again.
 */
export function* restoreProgress() {
  // Reading the slice for the first time adds it to the store and starts to restore it.
  yield* select(getStoreConnectionsState);
  yield* call(() => statePersistor.whenRestored('store'));
}

function* knownOrders(storeConnectionId: string) {
  const { orderIdsForStoreConnection } = yield* select(getStoreConnectionsState);
  return orderIdsForStoreConnection[storeConnectionId] ?? {};
}

/**
 * Returns where an earlier crawl was interrupted. The orders after that point may never have been
 * read.
 */
const interruptionOf = ({ hasNextUnprocessedPage, nextPageArgs }: ConnectionOrders) =>
  hasNextUnprocessedPage ? (nextPageArgs as ProviderArgs | undefined) : undefined;

type Crawl = Connection & {
  provider: StoreProvider;
  _nextPageArgs?: ProviderArgs;
  /**
   * The user has requested the import, so orders that failed a short time ago are read again, too.
   */
  isUrgent?: boolean;
};

/**
 * Reads the retailer's list of orders, starting with the newest, and the details of each order that
 * the back end hasn't processed. Once a day, it reads the newest orders again. It ends after the
 * page with the first processed order, unless an earlier crawl has left out older ones. With
 * `_nextPageArgs`, it continues there and reads all remaining pages.
 */
export function* paginateStoreConnectionOrders({
  _nextPageArgs,
  provider,
  isUrgent,
  ...connection
}: Crawl) {
  const { store, storeConnectionId } = connection;
  const report = reporter(store);
  const known = yield* knownOrders(storeConnectionId);
  const { processedOrderIds = {}, unprocessedOrderIds = {} } = known;
  const readsAll = !!interruptionOf(known);
  const readsNewestAgain =
    isUrgent || Date.now() - (known.newestReadAt ?? 0) >= READ_AGAIN_AFTER_MS;
  const orderDetailsArgs: DetailsArgs = {};
  let args = _nextPageArgs ?? {};
  let isFirstPage = true;
  let hasNext = true;

  while (hasNext && isOwnStoreConnecton(storeConnectionId)) {
    report('Pulling invoices for nextPageArgs:', args);
    const page = yield* call([provider, 'pullStoreInvoiceIdsForPage'], { storeConnectionId, args });
    if (!page) {
      report(
        'No pullStoreInvoiceIds response. Check error above or pullStoreInvoiceIds not supported yet?',
      );
      return { error: true } satisfies CrawlResult;
    }
    if (page.captcha) return { captcha: true } satisfies CrawlResult;
    if (page.error) {
      return { error: true, isSignedOut: provider.isSignedOut(page) } satisfies CrawlResult;
    }

    isFirstPage &&= Object.keys(args).length === 0;
    const next = page.nextPageArgs ?? {};
    // A page that refers to itself as the next one would lead to an endless loop.
    hasNext = page.hasNextOrdersPage && JSON.stringify(next) !== JSON.stringify(args);
    args = next;
    const orderIds = [...new Set(page.orderIds)];
    Object.assign(orderDetailsArgs, page.orderDetailsArgs);

    const mostRecentProcessedOrder = orderIds.find(id => id in processedOrderIds);
    if (!readsAll && !page.differentTypePaginationArgs && mostRecentProcessedOrder) {
      hasNext = false;
      args = {};
      report('Reached most recent processed order, end of re-pagination.', {
        mostRecentProcessedOrder,
      });
    }

    const newIds = orderIds.filter(id => !(id in processedOrderIds));
    const changeable = isFirstPage && readsNewestAgain ? ORDERS_THAT_MAY_CHANGE : 0;
    yield* put(
      addUnprocessedOrderIdsForStoreConnection({
        storeConnectionId,
        orderIds: newIds,
        orderDetailsArgs,
        hasNextUnprocessedPage: hasNext,
        nextPageArgs: args,
        newestReadAt: changeable ? Date.now() : undefined,
      }),
    );
    if (orderIds.length === 0) report('No orderIds from response');

    const details = { ...connection, provider, orderDetailsArgs, shouldDelay: !isFirstPage };
    const dueIds = orderIds.filter((id, place) =>
      id in processedOrderIds
        ? place < changeable
        : isUrgent || isOrderDue(unprocessedOrderIds[id] ?? {}),
    );
    const urgent = isFirstPage ? dueIds.slice(0, ORDERS_WITH_PRIORITY) : [];
    if (urgent.length > 0) {
      report(`Processing first page order ids with priority: ${urgent.join(',')}`);
      yield* pullAndSendInvoiceDetailsToServer({ ...details, orderIds: urgent });
    }
    const others = dueIds.slice(urgent.length);
    if (others.length > 0) {
      yield* pullAndSendInvoiceDetailsToServer({ ...details, orderIds: others });
    }
  }
  report('No more order pages left');
  return undefined;
}

/** Reads what earlier imports have left out: first single orders, then the remaining pages. */
export function* processUnprocessedOrderIds(connection: Connection & { provider: StoreProvider }) {
  const { store, storeConnectionId } = connection;
  const report = reporter(store);
  try {
    const known = yield* knownOrders(storeConnectionId);
    const { [NO_ID]: withoutId, ...unprocessed } = known.unprocessedOrderIds ?? {};
    if (withoutId) {
      yield* put(addProcessedOrderIdsForStoreConnection({ storeConnectionId, orderIds: [NO_ID] }));
    }

    const orderIds = Object.keys(unprocessed).filter(id => isOrderDue(unprocessed[id]));
    if (orderIds.length > 0) {
      report('Starting to send stored unprocessed orderIds to server', { orderIds });
      const orderDetailsArgs = Object.fromEntries(
        Object.entries(unprocessed).map(([id, { args }]) => [id, args as ProviderArgs | undefined]),
      );
      yield* pullAndSendInvoiceDetailsToServer({
        ...connection,
        orderIds,
        orderDetailsArgs,
        shouldDelay: true,
      });
    } else {
      report('No unprocessed individual orders to fetch');
    }

    const _nextPageArgs = interruptionOf(known);
    if (!_nextPageArgs) {
      report('No unprocessed next page to continue from, will re-paginate');
      return;
    }
    report('Found unprocessed next page to continue from before re-pagination');
    yield* paginateStoreConnectionOrders({ ...connection, _nextPageArgs });
  } catch (error) {
    logError(error);
  }
}
