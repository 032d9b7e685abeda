import { select, takeEvery } from 'typed-redux-saga';
import { duringSession } from '../../core/session/duringSession';
import { ToastService } from '../../core/toast/toastService';
import { getShoppingState, HIDE_CHECKED_SL_ITEMS } from '../shoppingState';

function* tellHiddenTask() {
  const { hideChecked } = yield* select(getShoppingState);
  ToastService.showToastInModal(hideChecked ? 'Hiding checked items' : 'Showing checked items');
}

function* tellHiddenFlow() {
  yield* takeEvery(HIDE_CHECKED_SL_ITEMS, tellHiddenTask);
}

export function* rootShopping() {
  yield* duringSession(tellHiddenFlow);
}
