import { call, delay, fork, put, select, take, takeEvery, takeLeading } from 'typed-redux-saga';
import { CART_QUERY, TRANSFERRED_SL_ITEMS_FOR_CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { lazySheet } from '../../components/sheets/lazySheet';
import {
  CLOSE_MODAL,
  SCREEN_CHANGED,
  WEBSOCKET_ERROR,
  WEBSOCKET_EVENT_SHOPPING_CART,
} from '../../core/actions/actionTypes';
import { openModal } from '../../core/actions/modalActions';
import { readNow, readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { ScreenChange } from '../../core/navigation/screenTracking';
import { FIRST_SIGHT_MS, waitToPrompt, waitUntilFree } from '../../core/session/waitToPrompt';
import { statePersistor } from '../../core/store/appStore';
import { duringSession } from '../../core/store/duringSession';
import { isAnyModalOpen } from '../../core/store/slices/modal';
import { ToastService } from '../../core/toast/toastService';
import type { WebsocketEvent } from '../../core/websocket/generalChannel';
import { SHOULD_TRIGGER_TRIP_COMPLETED_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import {
  PROMPT_TRANSFERRED_SL_ITEMS,
  promptTransferredSlItems,
} from '../../shoppingList/shoppingActions';
import {
  askedAboutCart,
  getShoppingState,
  HIDE_CHECKED_SL_ITEMS,
  loadingCarts,
} from '../../shoppingList/shoppingState';

const SHOPPING_LIST_SCREEN = 'ShoppingListContainer';
/** Waits until the list has rendered before a question covers it. */
const LIST_IS_DRAWN_MS = 200;

const CompleteShoppingTripModal = lazySheet(
  'CompleteShoppingTripModal',
  () => import('../trip/CompleteShoppingTripModal'),
);

async function isTripOver() {
  return (await readNow(SHOULD_TRIGGER_TRIP_COMPLETED_QUERY)).shouldTriggerTripCompleted;
}

function* askAboutTripTask({ payload }: ScreenChange) {
  if (payload.screenName !== SHOPPING_LIST_SCREEN) return;
  try {
    if (!(yield* call(isTripOver))) return;
    yield* delay(LIST_IS_DRAWN_MS);
    // If the user is doing something else by now, they are asked next time.
    const isBusy = yield* select(isAnyModalOpen);
    if (isBusy || currentScreenName() !== SHOPPING_LIST_SCREEN) return;
    yield* put(openModal({ content: <CompleteShoppingTripModal /> }));
  } catch (error) {
    logError(error);
  }
}

async function getTransferredItemIds(cartId: string) {
  const { transferredSlItemsForCart } = await readNow(TRANSFERRED_SL_ITEMS_FOR_CART_QUERY, {
    cartId,
  });
  return transferredSlItemsForCart.edges.map(({ node }) => node.id);
}

async function getStoreId(cartId: string) {
  const { shoppingCart } = await readOnce(CART_QUERY, { cartId: Number(cartId) });
  return shoppingCart?.store.id;
}

/** After a cart was transferred to a retailer, asks which of its items were bought. */
function* askAboutCartTask({ payload: { cartId } }: ReturnType<typeof promptTransferredSlItems>) {
  try {
    const slItemIds = yield* call(getTransferredItemIds, cartId);
    if (slItemIds.length > 0) {
      const sent = { cartId, slItemIds, storeId: yield* call(getStoreId, cartId) };
      yield* waitUntilFree();
      yield* put(openModal({ content: <CompleteShoppingTripModal {...sent} /> }));
      yield* take(CLOSE_MODAL);
    }
    yield* put(askedAboutCart());
  } catch (error) {
    logError(error);
  }
}

/**
 * While somebody orders at the retailer, the system may end this application. Then it
 * asks at the next start.
 */
function* askAboutLastCart() {
  yield* delay(FIRST_SIGHT_MS);
  yield* call(() => statePersistor.whenRestored('shopping'));
  const { sentCartId } = yield* select(getShoppingState);
  if (sentCartId && (yield* waitToPrompt())) {
    yield* put(promptTransferredSlItems({ cartId: sentCartId }));
  }
}

function* showLoadingCartsTask({ payload }: WebsocketEvent<'shopping_cart'>) {
  const { signature, loading, loading_cart_ids: cartIds } = payload;
  yield* put(loadingCarts({ signature, loading, cartIds }));
}

function* showHiddenToastTask() {
  const { hideChecked } = yield* select(getShoppingState);
  ToastService.showToastInModal(hideChecked ? 'Hiding checked items' : 'Showing checked items');
}

// The screens with the list and the carts read their data again by themselves.
function* shoppingFlow() {
  yield* takeLeading(SCREEN_CHANGED, askAboutTripTask);
  yield* takeLeading(PROMPT_TRANSFERRED_SL_ITEMS, askAboutCartTask);
  yield* takeEvery(WEBSOCKET_EVENT_SHOPPING_CART, showLoadingCartsTask);
  yield* takeEvery(WEBSOCKET_ERROR, function* noLoadingCartsTask() {
    yield* put(loadingCarts({}));
  });
  yield* takeEvery(HIDE_CHECKED_SL_ITEMS, showHiddenToastTask);
  yield* fork(askAboutLastCart);
}

export function* rootShopping() {
  yield* duringSession(shoppingFlow);
}
