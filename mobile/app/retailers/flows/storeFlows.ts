import type { Action } from 'redux';
import { actionChannel, call, fork, put, take, takeEvery } from 'typed-redux-saga';
import {
  WEBSOCKET_EVENT_STORE_CONNECTION,
  WEBSOCKET_EVENT_STORE_ORDERS,
} from '../../core/actions/actionTypes';
import { initializeDeviceUUID } from '../../core/data/connection';
import { duringSession } from '../../core/store/duringSession';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import {
  refetchUserIfPreferredStoreNotConnected,
  refreshStoreConnectionsCache,
  updateStoreConnectionScrapeAtTask,
} from '../connectionUpdates';
import { keepRetailerSessionsApart } from '../retailerSessions';
import {
  SEND_STORE_WEBVIEW_INVOICES_TO_SERVER,
  type sendStoreWebviewInvoicesToServer,
  UPDATE_STORE_CONNECTION_SCRAPE_AT,
  type updateStoreConnectionScrapeAt,
} from '../storeConnectionActions';
import {
  addProcessedOrderIdsForStoreConnection,
  setUpdatingStoreConnectionStatus,
} from '../storeConnectionsState';
import { syncUserStoreConnectionOrdersTask } from './importFromStore';
import { promptUpdateInstantImportTask } from './instantImportPrompts';
import { scheduleSendUserStoreConnectionOrdersFlow } from './scheduledChecks';

const REPEATED_EVENT_MS = 30_000;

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
