import { call, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_STORE_CONNECTION } from '../../core/actions/actionTypes';
import { client, initializeDeviceUUID } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import { STORE_CONNECTIONS_QUERY } from '../catalog/storeConnectionsCatalog';

function* refreshConnectionsTask() {
  try {
    yield* call(() =>
      client.query({ query: STORE_CONNECTIONS_QUERY, fetchPolicy: 'network-only' }),
    );
  } catch (error) {
    logError(error);
  }
}

function* followConnectionsFlow() {
  // A connection has a status of its own on each device.
  yield* call(initializeDeviceUUID);
  yield* takeLatest(WEBSOCKET_EVENT_STORE_CONNECTION, refreshConnectionsTask);
}

export function* rootStores() {
  yield* duringSession(followConnectionsFlow);
}
