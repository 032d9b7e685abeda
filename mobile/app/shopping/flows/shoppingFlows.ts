import { all, call, select, takeEvery, takeLatest } from 'typed-redux-saga';
import { WEBSOCKET_EVENT_SHOPPING_LIST } from '../../core/actions/actionTypes';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { refetchShown } from '../../core/graphql/refetchShown';
import { duringSession } from '../../core/session/duringSession';
import { ToastService } from '../../core/toast/toastService';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { SHOPPING_LIST_QUERY } from '../catalog/shoppingListCatalog';
import { getShoppingState, HIDE_CHECKED_SL_ITEMS } from '../shoppingState';

function* followListTask({ payload }: WebsocketEvent<'shopping_list'>) {
  if (payload.actions?.includes('update_shopping_list')) {
    yield* all([
      call(() => refetchQuerySilent(SHOPPING_LIST_QUERY)),
      // An open product tells whether it is on the list.
      call(() => refetchShown('shoppingListProduct')),
    ]);
  }
}

function* tellHiddenTask() {
  const { hideChecked } = yield* select(getShoppingState);
  ToastService.showToastInModal(hideChecked ? 'Hiding checked items' : 'Showing checked items');
}

function* followListFlow() {
  yield* takeEvery(HIDE_CHECKED_SL_ITEMS, tellHiddenTask);
  yield* takeLatest(WEBSOCKET_EVENT_SHOPPING_LIST, followListTask);
}

export function* rootShopping() {
  yield* duringSession(followListFlow);
}
