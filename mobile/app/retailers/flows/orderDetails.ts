import { call, delay, put } from 'typed-redux-saga';
import { logMessage } from '../../core/logging/log';
import { isOwnStoreConnecton } from '../connectionStatus';
import type { InvoiceDetailResponse, ProviderArgs } from '../providers/exchange';
import type { StoreProvider } from '../providers/StoreProvider';
import type { StoreRecord } from '../storeConnectionActions';
import { orderTried } from '../storeConnectionsState';
import { processAndSaveWebViewInvoiceResponsesMutation } from '../uploads';

const ORDERS_PER_UPLOAD = 10;
/** Some answers of retailers are long, and the size of a request is limited. */
const CHARACTERS_PER_UPLOAD = 2_000_000;
const SHORTEST_PAUSE_MS = 300;
const LONGEST_PAUSE_MS = 1800;
/** After this time without an answer, the retailer won't answer for the other orders, either. */
const SILENCE_MS = 20_000;

export type Connection = { store: StoreRecord; storeConnectionId: string };
export type DetailsArgs = Record<string, ProviderArgs | undefined>;

export const reporter =
  ({ name }: StoreRecord, task = '') =>
  (message: string, fields?: Record<string, unknown>) =>
    logMessage(`[${name}${task}] ${message}`, fields);

type Orders = Connection & {
  provider: StoreProvider;
  orderIds: readonly string[];
  orderDetailsArgs: DetailsArgs;
  /** Pauses between the orders, as a person would. */
  shouldDelay: boolean;
  skipStatusUpdate?: boolean;
  skipWebviewMount?: boolean;
};

export function* pullAndSendInvoiceDetailsToServer({
  store,
  storeConnectionId,
  provider,
  orderIds,
  orderDetailsArgs,
  shouldDelay,
  skipStatusUpdate,
  skipWebviewMount,
}: Orders) {
  const report = reporter(store);
  report('Starting to pull and send invoices details to server');
  let read: { orderId: string; answer: InvoiceDetailResponse }[] = [];
  function* upload() {
    const hasArrived = yield* call(processAndSaveWebViewInvoiceResponsesMutation, {
      requests: read.map(({ answer }) => answer),
      storeId: store.id,
      storeConnectionId,
      skipStatusUpdate,
    });
    if (hasArrived) {
      for (const { orderId } of read) yield* put(orderTried({ storeConnectionId, orderId }));
    }
    read = [];
  }

  for (const [position, orderId] of orderIds.entries()) {
    // The user may unlink the store while its orders are read.
    if (!isOwnStoreConnecton(storeConnectionId)) return;
    if (position > 0 && shouldDelay) {
      const pauseMs =
        SHORTEST_PAUSE_MS +
        Math.random() * (LONGEST_PAUSE_MS - SHORTEST_PAUSE_MS) +
        provider.extraOrdersSleepTimeSeconds() * 1000;
      report(`Sleeping for ${pauseMs / 1000}s before next order details request...`);
      yield* delay(pauseMs);
    }
    report(`Fetching order details for ${orderId}`);
    const askedAt = Date.now();
    const answer = yield* call([provider, 'pullStoreInvoice'], {
      storeConnectionId,
      args: { orderId, orderDetailsArgs },
      skipWebviewMount,
    });
    if (answer) read.push({ orderId, answer });
    else {
      yield* put(orderTried({ storeConnectionId, orderId }));
      report(
        'No pullStoreInvoice response. Check error above or pullStoreInvoice not supported yet?',
      );
      // The other orders stay unprocessed, and the next import reads them.
      if (Date.now() - askedAt > SILENCE_MS) break;
    }
    const characters = read.reduce(
      (sum, { answer: { rawTextResponse } }) => sum + rawTextResponse.length,
      0,
    );
    if (read.length === ORDERS_PER_UPLOAD || characters > CHARACTERS_PER_UPLOAD) yield* upload();
  }
  if (read.length > 0) yield* upload();
}
