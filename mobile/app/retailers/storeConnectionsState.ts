import { addSlice } from '../core/store/state';

export const ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION =
  'ADD_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION';
export const ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION =
  'ADD_UNPROCESSED_ORDER_IDS_FOR_STORE_CONNECTION';
export const CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION =
  'CLEAR_PROCESSED_ORDER_IDS_FOR_STORE_CONNECTION';
export const SET_UPDATING_STORE_CONNECTION_STATUS = 'SET_UPDATING_STORE_CONNECTION_STATUS';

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

type ConnectionOrders = {
  /** `args` is what the retailer asks for to tell the order's details. */
  unprocessedOrderIds?: Readonly<Record<string, { args: unknown }>>;
  processedOrderIds?: Readonly<Record<string, true>>;
  hasNextUnprocessedPage?: boolean | null;
  nextPageArgs?: unknown;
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
>;

const omit = <Value>(record: Readonly<Record<string, Value>> = {}, ids: readonly string[]) =>
  Object.fromEntries(Object.entries(record).filter(([id]) => !ids.includes(id)));

function withUnprocessed(
  orders: ConnectionOrders,
  { orderIds, orderDetailsArgs, hasNextUnprocessedPage, nextPageArgs }: UnprocessedOrders,
): ConnectionOrders {
  const added = orderIds.map(id => [id, { args: orderDetailsArgs?.[id] }]);
  const unprocessed = { ...orders.unprocessedOrderIds, ...Object.fromEntries(added) };
  return {
    ...orders,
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
        updatingStoreConnectionsStatus: storeConnectionId
          ? { ...state.updatingStoreConnectionsStatus, [storeConnectionId]: loading }
          : {},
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
