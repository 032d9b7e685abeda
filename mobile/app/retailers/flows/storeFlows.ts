import { call, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_STORE_CONNECTION } from '../../core/actions/actionTypes';
import { initializeDeviceUUID } from '../../core/graphql/deviceUuid';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { duringSession } from '../../core/session/duringSession';
import { STORE_CONNECTIONS_QUERY } from '../catalog/storeConnectionsCatalog';

function* followConnectionsFlow() {
  // A connection has a status of its own on each device.
  yield* call(initializeDeviceUUID);
  yield* takeLatest(WEBSOCKET_EVENT_STORE_CONNECTION, () =>
    refetchQuerySilent(STORE_CONNECTIONS_QUERY),
  );
}

export function* rootStores() {
  yield* duringSession(followConnectionsFlow);
}
