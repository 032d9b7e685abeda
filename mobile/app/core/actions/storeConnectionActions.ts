import {
  ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION,
  ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION,
  CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION,
  SEND_STORE_WEBVIEW_INVOICES_TO_SERVER,
  SET_UPDATING_STORE_CONNECTION_STATUS,
  UPDATE_STORE_CONNECTION_SCRAPE_AT,
} from './actionTypes';

export type StoreRecord = { id: string; name?: string | null };

export const sendStoreWebviewInvoicesToServer = (payload: {
  store: StoreRecord;
  storeConnectionId: string;
  isScheduledTask?: boolean;
}) => ({ type: SEND_STORE_WEBVIEW_INVOICES_TO_SERVER, payload }) as const;

/** Without a connection no connection counts as being updated any more. */
export const setUpdatingStoreConnectionStatus = ({
  storeConnectionId,
  loading = false,
}: {
  storeConnectionId?: string;
  loading?: boolean;
}) =>
  ({
    type: SET_UPDATING_STORE_CONNECTION_STATUS,
    payload: { storeConnectionId, loading },
  }) as const;

export const updateStoreConnectionScrapeAt = (payload: { storeConnectionId: string }) =>
  ({ type: UPDATE_STORE_CONNECTION_SCRAPE_AT, payload }) as const;

export type UnprocessedOrders = {
  storeConnectionId: string;
  orderIds: readonly string[];
  /** What the retailer asks for to tell an order's details, by order id. */
  orderDetailsArgs?: Record<string, unknown>;
  hasNextUnprocessedPage?: boolean | null;
  nextPageArgs?: unknown;
};

export const addUnprocessedOrderIdsForStoreConnection = (payload: UnprocessedOrders) =>
  ({ type: ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION, payload }) as const;

export const addProcessedOrderIdsForStoreConnection = (payload: {
  storeConnectionId: string;
  orderIds: readonly string[];
}) => ({ type: ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION, payload }) as const;

export const clearProcessedOrderIdsForStoreConnection = (payload: { storeConnectionId: string }) =>
  ({ type: CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION, payload }) as const;
