import { addSlice } from '../core/store/state';

const ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION = 'ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION';
const ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION =
  'ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION';
const CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION =
  'CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION';
const SET_UPDATING_STORE_CONNECTION_STATUS = 'SET_UPDATING_STORE_CONNECTION_STATUS';
const ORDER_TRIED = 'ORDER_TRIED';

export const setUpdatingStoreConnectionStatus = (payload: {
  storeConnectionId: string;
  loading: boolean;
}) => ({ type: SET_UPDATING_STORE_CONNECTION_STATUS, payload }) as const;

type UnprocessedOrders = {
  storeConnectionId: string;
  orderIds: readonly string[];
  /** By order id: the data that the retailer needs to return the order's details. */
  orderDetailsArgs?: Record<string, unknown>;
  hasNextUnprocessedPage?: boolean | null;
  nextPageArgs?: unknown;
  newestReadAt?: number;
};

export const addUnprocessedOrderIdsForStoreConnection = (payload: UnprocessedOrders) =>
  ({ type: ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION, payload }) as const;

export const addProcessedOrderIdsForStoreConnection = (payload: {
  storeConnectionId: string;
  orderIds: readonly string[];
}) => ({ type: ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION, payload }) as const;

/**
 * Dispatched when the retailer's answer has arrived in the back end, which may not be able to read
 * it, or when the retailer hasn't answered. Until then, a closed application would have tried
 * nothing.
 */
export const orderTried = (payload: { storeConnectionId: string; orderId: string }) =>
  ({ type: ORDER_TRIED, payload: { ...payload, at: Date.now() } }) as const;

export const clearProcessedOrderIdsForStoreConnection = (payload: { storeConnectionId: string }) =>
  ({ type: CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION, payload }) as const;

type UnprocessedOrder = {
  /** The data that the retailer needs to return the order's details. */
  args: unknown;
  /** The number of attempts, and the time of the last one in milliseconds. */
  attempts?: number;
  triedAt?: number;
};

const FIRST_PAUSE_MS = 20 * 60_000;
const LONGEST_PAUSE_MS = 7 * 24 * 3_600_000;

/** Orders that failed are requested again. The interval doubles with each attempt. */
export const isOrderDue = ({ attempts = 0, triedAt = 0 }: UnprocessedOrder) =>
  attempts === 0 ||
  Date.now() - triedAt >= Math.min(FIRST_PAUSE_MS * 2 ** (attempts - 1), LONGEST_PAUSE_MS);

export type ConnectionOrders = {
  unprocessedOrderIds?: Readonly<Record<string, UnprocessedOrder>>;
  processedOrderIds?: Readonly<Record<string, true>>;
  hasNextUnprocessedPage?: boolean | null;
  nextPageArgs?: unknown;
  /**
   * When the newest orders were last read, also those that were processed before, in milliseconds.
   */
  newestReadAt?: number;
};

type StoreState = {
  orderIdsForStoreConnection: Readonly<Record<string, ConnectionOrders>>;
  updatingStoreConnectionsStatus: Readonly<Record<string, boolean>>;
};

const INITIAL_STATE: StoreState = {
  orderIdsForStoreConnection: {},
  updatingStoreConnectionsStatus: {},
};

type Answered = ReturnType<
  | typeof setUpdatingStoreConnectionStatus
  | typeof addUnprocessedOrderIdsForStoreConnection
  | typeof addProcessedOrderIdsForStoreConnection
  | typeof clearProcessedOrderIdsForStoreConnection
  | typeof orderTried
>;

const omit = <Value>(record: Readonly<Record<string, Value>> = {}, ids: readonly string[]) =>
  Object.fromEntries(Object.entries(record).filter(([id]) => !ids.includes(id)));

function withUnprocessed(
  orders: ConnectionOrders,
  {
    orderIds,
    orderDetailsArgs,
    hasNextUnprocessedPage,
    nextPageArgs,
    newestReadAt = orders.newestReadAt,
  }: UnprocessedOrders,
): ConnectionOrders {
  const added = orderIds.map(id => [
    id,
    { ...orders.unprocessedOrderIds?.[id], args: orderDetailsArgs?.[id] },
  ]);
  const unprocessed = { ...orders.unprocessedOrderIds, ...Object.fromEntries(added) };
  return {
    ...orders,
    newestReadAt,
    unprocessedOrderIds: omit(unprocessed, Object.keys(orders.processedOrderIds ?? {})),
    ...(hasNextUnprocessedPage !== undefined && { hasNextUnprocessedPage }),
    ...(nextPageArgs !== undefined && { nextPageArgs }),
  };
}

const withProcessed = (
  orders: ConnectionOrders,
  orderIds: readonly string[],
): ConnectionOrders => ({
  ...orders,
  unprocessedOrderIds: omit(orders.unprocessedOrderIds, orderIds),
  processedOrderIds: {
    ...orders.processedOrderIds,
    ...Object.fromEntries(orderIds.map(id => [id, true as const])),
  },
});

function withAttempt(orders: ConnectionOrders, orderId: string, triedAt: number) {
  const order = orders.unprocessedOrderIds?.[orderId];
  if (!order) return orders;
  const attempts = (order.attempts ?? 0) + 1;
  return {
    ...orders,
    unprocessedOrderIds: {
      ...orders.unprocessedOrderIds,
      [orderId]: { ...order, attempts, triedAt },
    },
  };
}

function store(state = INITIAL_STATE, action: Answered): StoreState {
  const withOrders = (id: string, change: (orders: ConnectionOrders) => ConnectionOrders) => ({
    ...state,
    orderIdsForStoreConnection: {
      ...state.orderIdsForStoreConnection,
      [id]: change(state.orderIdsForStoreConnection[id] ?? {}),
    },
  });

  switch (action.type) {
    case SET_UPDATING_STORE_CONNECTION_STATUS: {
      const { storeConnectionId, loading } = action.payload;
      return {
        ...state,
        updatingStoreConnectionsStatus: {
          ...state.updatingStoreConnectionsStatus,
          [storeConnectionId]: loading,
        },
      };
    }
    case ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION: {
      const { payload } = action;
      return withOrders(payload.storeConnectionId, orders => withUnprocessed(orders, payload));
    }
    case ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION: {
      const { storeConnectionId, orderIds } = action.payload;
      return withOrders(storeConnectionId, orders => withProcessed(orders, orderIds));
    }
    case ORDER_TRIED: {
      const { storeConnectionId, orderId, at } = action.payload;
      return withOrders(storeConnectionId, orders => withAttempt(orders, orderId, at));
    }
    case CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION:
      return withOrders(action.payload.storeConnectionId, orders => ({
        ...orders,
        processedOrderIds: {},
      }));
    default:
      return state;
  }
}

export const getStoreConnectionsState = addSlice('store', store, ['orderIdsForStoreConnection']);

/**
 * Returns the number of orders in the retailer's list that could not be read. During an import it
 * is 0.
 */
export function countMissingOrders(state: object, storeConnectionId: string) {
  const { orderIdsForStoreConnection, updatingStoreConnectionsStatus } =
    getStoreConnectionsState(state);
  if (updatingStoreConnectionsStatus[storeConnectionId]) return 0;
  const { unprocessedOrderIds = {} } = orderIdsForStoreConnection[storeConnectionId] ?? {};
  return Object.values(unprocessedOrderIds).filter(({ attempts }) => attempts).length;
}
