import { call, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_SHOPPING_LIST } from '../../core/actions/actionTypes';
import { client } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import { duringSession } from '../../core/session/duringSession';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { SHOPPING_LIST_QUERY } from '../catalog/shoppingListCatalog';

function* followListTask({ payload }: WebsocketEvent<'shopping_list'>) {
  if (!payload.actions?.includes('update_shopping_list')) return;
  try {
    yield* call(() => client.query({ query: SHOPPING_LIST_QUERY, fetchPolicy: 'network-only' }));
  } catch (error) {
    logError(error);
  }
}

function* followListFlow() {
  yield* takeLatest(WEBSOCKET_EVENT_SHOPPING_LIST, followListTask);
}

export function* rootShopping() {
  yield* duringSession(followListFlow);
}
