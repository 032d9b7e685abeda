import type { UnknownAction } from 'redux';
import { rootReducer } from '../core/store/rootReducer';
import {
  addProcessedOrderIdsForStoreConnection,
  addUnprocessedOrderIdsForStoreConnection,
  clearProcessedOrderIdsForStoreConnection,
  getStoreConnectionsState,
} from './storeConnectionsState';

const stateAfter = (...actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'START' }));

test('each order is only requested once, until all are requested again', () => {
  const storeConnectionId = '3';
  const found = addUnprocessedOrderIdsForStoreConnection({
    storeConnectionId,
    orderIds: ['a', 'b'],
    orderDetailsArgs: { a: 1, b: 2 },
    hasNextUnprocessedPage: false,
  });
  const processed = addProcessedOrderIdsForStoreConnection({ storeConnectionId, orderIds: ['a'] });
  const again = addUnprocessedOrderIdsForStoreConnection({ storeConnectionId, orderIds: ['a'] });
  const ordersAfter = (...actions: UnknownAction[]) =>
    getStoreConnectionsState(stateAfter(...actions)).orderIdsForStoreConnection[storeConnectionId];

  expect(ordersAfter(found, processed, again)).toEqual({
    unprocessedOrderIds: { b: { args: 2 } },
    processedOrderIds: { a: true },
    hasNextUnprocessedPage: false,
  });
  const cleared = clearProcessedOrderIdsForStoreConnection({ storeConnectionId });
  const { unprocessedOrderIds } = ordersAfter(found, processed, cleared, again);
  expect(Object.keys(unprocessedOrderIds ?? {}).sort()).toEqual(['a', 'b']);
});
