import { CART_QUERY, TRANSFERRED_SL_ITEMS_FOR_CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { closeModal, openOptionsModal } from '../../core/actions/modalActions';
import { login } from '../../core/actions/sessionActions';
import { answerTo, OFFLINE } from '../../core/data/testing';
import * as navigationState from '../../core/navigation/navigationState';
import { topModal } from '../../core/store/slices/modal';
import { pass, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { SHOULD_TRIGGER_TRIP_COMPLETED_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import { promptTransferredSlItems } from '../../shoppingList/shoppingActions';
import { getShoppingState, sentCart } from '../../shoppingList/shoppingState';
import { rootShopping } from './shoppingFlows';

jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const screen = jest.spyOn(navigationState, 'currentScreenName');
const isTripOver = answerTo(SHOULD_TRIGGER_TRIP_COMPLETED_QUERY, {
  shouldTriggerTripCompleted: true,
});
const transferred = answerTo(TRANSFERRED_SL_ITEMS_FOR_CART_QUERY);
answerTo(CART_QUERY, { shoppingCart: { id: '3', store: { id: '8' } } });

const store = startFlow(rootShopping);
store.dispatch(login());

/** Returns the subject of the open question, or undefined if there is none. */
const question = () => {
  const { modalVisible, content } = store.getState().modal;
  return modalVisible ? (content as { props: object }).props : undefined;
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  store.dispatch(closeModal());
  screen.mockReturnValue('ShoppingListContainer');
});
afterEach(() => {
  jest.useRealTimers();
});

test.each([
  ['over', {}, true],
  ['not over', { isOver: false }, false],
  ['over, but the user has gone on', { shown: 'PurchaseSearchContainer' }, false],
  ['over, but the user has a sheet open', { hasSheet: true }, false],
  ['unknown without a connection', { isOffline: true }, false],
])('the list opens, and the trip is %s', async (_, found, isAsked) => {
  const { isOver = true, shown, hasSheet, isOffline } = found as Record<string, never>;
  isTripOver.mockImplementationOnce(async () => {
    if (isOffline) throw OFFLINE;
    return { shouldTriggerTripCompleted: isOver };
  });
  store.dispatch({ type: SCREEN_CHANGED, payload: { screenName: 'ShoppingListContainer' } });
  await pass(100);
  if (shown) screen.mockReturnValue(shown);
  if (hasSheet) store.dispatch(openOptionsModal({ content: null }));
  await pass(100);
  expect(question()).toEqual(isAsked ? {} : undefined);
});

test.each([
  ['with items', ['11', '12'], { cartId: '3', storeId: '8', slItemIds: ['11', '12'] }],
  ['without items', [], undefined],
])('after a cart %s went to a retailer', async (_, ids, asked) => {
  transferred.mockResolvedValueOnce({
    transferredSlItemsForCart: { edges: ids.map(id => ({ node: { id } })) },
  });
  store.dispatch(promptTransferredSlItems({ cartId: '3' }));
  await pass(0);
  expect(question()).toEqual(asked);
});

test('the question about a cart doesn’t take the place of a sheet that was opened meanwhile', async () => {
  const { promise, resolve: arrive } = Promise.withResolvers<object>();
  transferred.mockReturnValueOnce(promise);
  store.dispatch(promptTransferredSlItems({ cartId: '3' }));
  await pass(0);
  store.dispatch(openOptionsModal({ content: 'typing' }));
  arrive({ transferredSlItemsForCart: { edges: [{ node: { id: '11' } }] } });
  await pass(1000);
  expect(topModal(store.getState())).toBe('typing');
  store.dispatch(closeModal());
  await pass(1000);
  expect(question()).toMatchObject({ cartId: '3' });
});

test('if the system ends the application while the user orders, the question comes at the next start', async () => {
  transferred.mockResolvedValue({ transferredSlItemsForCart: { edges: [{ node: { id: '11' } }] } });
  const restarted = startFlow(rootShopping);
  // What was stored before the application ended.
  restarted.dispatch(sentCart('3'));
  restarted.dispatch(login());
  await pass(2000);
  expect(restarted.getState().modal.modalVisible).toBe(true);
  expect(getShoppingState(restarted.getState()).sentCartId).toBe('3');
  restarted.dispatch(closeModal());
  expect(getShoppingState(restarted.getState()).sentCartId).toBeNull();
});
