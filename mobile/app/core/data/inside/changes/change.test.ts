import { CombinedGraphQLErrors } from '@apollo/client';
import { print } from '@apollo/client/utilities';
import { ANSWERS } from 'backend/schema/answers';
import {
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASE_QUANTITY_MUTATION,
  UPDATE_PURCHASES,
} from '../../../../pantry/catalog/purchaseChangesCatalog';
import { changePurchases, changeQuantity, USE_UP } from '../../../../pantry/changePurchases';
import { refetchPurchases } from '../../../../pantry/refetchPurchases';
import { knownPurchase, listedPurchase, shownPurchase } from '../../../../pantry/testing';
import * as dialogs from '../../../../platform/controls/alert';
import * as clipboard from '../../../../platform/otherApps/clipboard';
import { appState } from '../../../../platform/services/appState';
import { keyValueStorage } from '../../../../platform/storage/keyValueStorage';
import { PURCHASES_BY_IDS_QUERY } from '../../../../products/catalog/productPurchasesCatalog';
import { ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION } from '../../../../shoppingList/catalog/shoppingListChangesCatalog';
import { LIST_CHANGE } from '../../../../shoppingList/changes/listChange';
import { STORED_FIELDS_READ } from '../../../actions/actionTypes';
import { changeLoginState, login, logUserOut } from '../../../actions/sessionActions';
import { configureStore } from '../../../session/configureStore';
import { saveToken, signOut } from '../../../storage/sessionToken';
import { statePersistor } from '../../../store/appStore';
import { settled } from '../../../store/testing';
import { ToastService } from '../../../toast/toastService';
import { knowRosa, rosa, tokenOf } from '../../../user/testing';
import { ageOfLast, answerTo, OFFLINE } from '../../testing';
import { forgetServerData } from '../requests/client';
import { newsReceived } from '../upToDate/answerVersions';
import { change } from './change';
import { rootChanges } from './changesFlow';
import { newId } from './newIds';
import { sendChanges } from './sendChanges';

const saveQuantity = answerTo(UPDATE_PURCHASE_QUANTITY_MUTATION);
const freeze = answerTo(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION);
const remove = answerTo(UPDATE_PURCHASES);
const toldOffline = jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();
jest.spyOn(ToastService, 'hideToasts').mockReturnValue();

const refusal = (code: string) =>
  new CombinedGraphQLErrors({ errors: [{ message: 'Not this one', extensions: { code } }] });

const pass = async (milliseconds: number) => {
  await settled();
  await jest.advanceTimersByTimeAsync(milliseconds);
  await settled();
};

let store: ReturnType<typeof configureStore>;

async function signIn(id: string) {
  knowRosa({ id });
  await saveToken(tokenOf(id));
  store.dispatch(changeLoginState(true, tokenOf(id)));
  store.dispatch(login());
  await settled();
}

async function endSession() {
  await signOut();
  await statePersistor.purge();
  await forgetServerData();
}

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.clearAllMocks();
  store = configureStore([rootChanges]);
  await signIn(rosa.id);
  knownPurchase('7');
});
afterEach(async () => {
  store.dispatch(logUserOut());
  await forgetServerData();
  await pass(60_000);
  jest.useRealTimers();
});

test('without a connection, quick presses wait for one as a single change, which is as old as the last', async () => {
  saveQuantity.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  const saved = jest.fn();
  changeQuantity('7', 2, 1).then(saved);
  await pass(500);
  changeQuantity('7', 3, 2).then(saved);
  expect(shownPurchase('7')?.availableQuantity).toBe(3);
  await pass(800 + 5999);
  expect(saved).not.toHaveBeenCalled();
  await pass(1);
  expect(saved).toHaveBeenCalledTimes(2);
  expect(toldOffline).toHaveBeenCalledTimes(1);
  expect(saveQuantity).toHaveBeenCalledTimes(3);
  expect(saveQuantity.mock.lastCall?.[0]).toMatchObject({
    purchaseId: '7',
    availableQuantityFloat: 3,
    shownQuantity: 1,
  });
  expect(ageOfLast(UPDATE_PURCHASE_QUANTITY_MUTATION)).toBe(6.8);
});

test('without a connection and without space, the user reads that the change can’t be stored', async () => {
  const store = jest.spyOn(keyValueStorage, 'updateItem').mockRejectedValue(new Error('No space'));
  freeze.mockRejectedValueOnce(OFFLINE);
  changePurchases(['7'], { kind: 'freeze', frozen: true });
  await pass(10);
  expect(told).toHaveBeenCalledWith(expect.stringContaining('no space left'));
  expect(toldOffline).not.toHaveBeenCalled();
  store.mockRestore();
  await pass(5000);
  expect(freeze).toHaveBeenCalledTimes(2);
});

test('what the back end has stored instead shows after the answer', async () => {
  const purchase = { id: '7', status: 'IN_STOCK' as const, availableQuantity: 4 };
  saveQuantity.mockResolvedValueOnce({ updatePurchase: { purchase } });
  changeQuantity('7', 3, 1);
  await pass(800);
  expect(shownPurchase('7')?.availableQuantity).toBe(4);
});

test('the changes of one purchase are sent in their order, even if the first one fails', async () => {
  freeze.mockRejectedValueOnce(new CombinedGraphQLErrors({ errors: [{ message: 'Oops' }] }));
  changePurchases(['7'], { kind: 'freeze', frozen: true });
  changePurchases(['7'], USE_UP);
  changePurchases(['8'], USE_UP);
  await pass(10);
  expect(remove.mock.calls).toMatchObject([[{ purchaseList: ['8'] }]]);
  expect(shownPurchase('7')).toMatchObject({ frozen: true, status: 'CONSUMED' });
  await pass(30_000);
  expect(freeze).toHaveBeenCalledTimes(2);
  expect(remove.mock.calls).toMatchObject([[{}], [{ purchaseList: ['7'] }]]);
});

test('a slow answer only holds up the changes of its own records', async () => {
  const { promise, resolve } = Promise.withResolvers<never>();
  freeze.mockReturnValueOnce(promise);
  changePurchases(['7'], { kind: 'freeze', frozen: true });
  await pass(0);
  changePurchases(['7'], USE_UP);
  changePurchases(['8'], USE_UP);
  await pass(0);
  expect(remove.mock.calls).toMatchObject([[{ purchaseList: ['8'] }]]);
  resolve({ updatePurchaseFrozenStatus: {} } as never);
  await pass(0);
  expect(remove.mock.calls).toMatchObject([[{}], [{ purchaseList: ['7'] }]]);
});

test('a change that waits isn’t sent under the next user’s token, but when its own user is back', async () => {
  remove.mockRejectedValueOnce(OFFLINE);
  changePurchases(['7'], USE_UP);
  await pass(0);
  await endSession();
  await signIn('another');
  await pass(10_000);
  expect(remove).toHaveBeenCalledTimes(1);

  await endSession();
  await signIn(rosa.id);
  await pass(0);
  expect(remove).toHaveBeenCalledTimes(2);
});

/** The session ends while a removal could still be undone. Then the same user signs in. */
async function removeAndSignInAgain() {
  changePurchases(['7'], USE_UP, { undo: 'Removed' });
  await endSession();
  await pass(11_000);
  expect(remove).not.toHaveBeenCalled();

  await signIn(rosa.id);
  await pass(0);
  expect(remove).toHaveBeenCalledTimes(1);
}

test('what could still be undone when the session expired is sent after the next sign-in', async () => {
  await removeAndSignInAgain();
  store.dispatch(login());
  await pass(0);
  expect(remove).toHaveBeenCalledTimes(1);
});

test('a late change that is refused is told', async () => {
  remove.mockRejectedValueOnce(refusal('BAD_REQUEST'));
  await removeAndSignInAgain();
  expect(told.mock.calls).toEqual([['Not this one']]);
});

test('a refusal is told when the user has returned to the application', async () => {
  const state = jest.spyOn(appState, 'current').mockReturnValue('background');
  remove.mockRejectedValueOnce(refusal('BAD_REQUEST'));
  changePurchases(['7'], USE_UP);
  await pass(60_000);
  expect(remove).toHaveBeenCalledTimes(1);
  expect(told).not.toHaveBeenCalled();

  state.mockRestore();
  remove.mockRejectedValueOnce(refusal('BAD_REQUEST'));
  sendChanges();
  await pass(10);
  expect(told).toHaveBeenLastCalledWith('Not this one');
});

test('what was written for another household is returned to its writer, and only then forgotten', async () => {
  const add = answerTo(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, {
    addManualStringShoppingListItem: { success: false, message: ANSWERS.otherHousehold },
  });
  const { promise: read, resolve: press } = Promise.withResolvers<string>();
  const ask = jest.spyOn(dialogs, 'alert').mockReturnValue(read);
  const copy = jest.spyOn(clipboard, 'copyText').mockResolvedValue();
  for (const name of ['Roses for Nora', 'Candles']) {
    change(LIST_CHANGE, { kind: 'add', itemIds: [newId()], name });
  }
  await pass(60_000);
  expect(add).toHaveBeenCalledTimes(2);
  expect(ask.mock.calls).toEqual([
    [expect.any(String), expect.stringContaining('Roses for Nora\nCandles'), expect.any(Array)],
  ]);
  expect(store.getState()).toMatchObject({ changes: { unsent: [{}, {}] } });
  press('Copy Text');
  await pass(0);
  expect(copy).toHaveBeenCalledWith('Roses for Nora\nCandles');
  expect(store.getState()).toMatchObject({ changes: { unsent: [] } });
});

test('what an earlier version has left is shown and sent', async () => {
  const left = {
    key: 'a',
    madeAt: 0,
    mutation: print(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION),
    variables: { purchaseId: '7', frozen: true },
    shown: { 'PurchaseNode:7': { frozen: true } },
  };
  const unansweredChanges = { changes: [left] };
  store.dispatch({ type: STORED_FIELDS_READ, payload: { unansweredChanges } });
  expect(shownPurchase('7')?.frozen).toBe(true);
  await pass(0);
  expect(freeze).toHaveBeenCalledTimes(1);
  expect(store.getState()).toMatchObject({
    changes: { unsent: [] },
    unansweredChanges: { changes: [] },
  });
});

test.each([
  [{ status: 'CONSUMED' }, remove, { status: 'Consumed' }],
  [{ status: 'IN_STOCK' }, remove, { status: 'In Stock' }],
  [{ frozen: true }, freeze, { purchaseId: '7', frozen: true }],
])(
  'what an earlier version has done to purchases is shown and sent: %j',
  async (fields, sent, variables) => {
    const left = { key: 'a', madeAt: 0, kind: 'purchases', data: { ids: ['7'], fields } };
    store.dispatch({ type: STORED_FIELDS_READ, payload: { changes: { unsent: [left] } } });
    expect(shownPurchase('7')).toMatchObject(fields);
    await pass(0);
    expect(sent.mock.calls).toEqual([[expect.objectContaining(variables)]]);
  },
);

test('an answer that others have overtaken doesn’t hide what they have changed', async () => {
  const { promise, resolve } = Promise.withResolvers<never>();
  const purchase = (availableQuantity: number) => ({ ...listedPurchase('7'), availableQuantity });
  saveQuantity.mockReturnValueOnce(promise);
  answerTo(PURCHASES_BY_IDS_QUERY, { purchases: { edges: [{ node: purchase(8) }] } });
  changeQuantity('7', 2, 1);
  await pass(800);
  refetchPurchases(['7']);
  await pass(0);
  resolve({ updatePurchase: { purchase: purchase(2) } } as never);
  await pass(0);
  expect(shownPurchase('7')?.availableQuantity).toBe(8);
});

test('if a housemate’s change can’t be read, the lists on screen are read again', async () => {
  answerTo(PURCHASES_BY_IDS_QUERY).mockRejectedValueOnce(OFFLINE);
  const heard = jest.fn();
  const listening = newsReceived.subscribe(heard);
  await refetchPurchases(['7']);
  listening.unsubscribe();
  expect(heard).toHaveBeenCalledTimes(1);
});
