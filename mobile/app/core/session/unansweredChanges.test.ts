import { CombinedGraphQLErrors } from '@apollo/client';
import {
  UPDATE_PURCHASE_ADDITIONAL_INFO,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from '../../pantry/catalog/purchaseChangesCatalog';
import { savePurchase, setStatus } from '../../pantry/changePurchases';
import { editingOf } from '../../pantry/purchaseEditing';
import { login, logUserOut, sessionExpired } from '../actions/sessionActions';
import { forgetServerData } from '../graphql/client';
import { answerTo, OFFLINE } from '../graphql/testing';
import { statePersistor } from '../store/appStore';
import { configureStore } from '../store/configureStore';
import { settled } from '../store/testing';
import { ToastService } from '../toast/toastService';
import { undoOptimisticAction } from '../toast/undoOptimisticAction';
import { knowRosa } from '../user/testing';
import { unsentWorkFlow } from './unsentWork';

const update = answerTo(UPDATE_PURCHASE_ADDITIONAL_INFO, { updatePurchase: {} });
const freeze = answerTo(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION, {
  updatePurchaseFrozenStatus: {},
});
const remove = answerTo(UPDATE_PURCHASES, { updatePurchase: {} });
const told = jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();
jest.spyOn(ToastService, 'hideToasts').mockReturnValue();

const pass = async (milliseconds: number) => {
  await settled();
  await jest.advanceTimersByTimeAsync(milliseconds);
  await settled();
};

let store: ReturnType<typeof configureStore>;
beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.clearAllMocks();
  store = configureStore([unsentWorkFlow]);
  knowRosa();
  store.dispatch(login());
  await settled();
});
afterEach(() => jest.useRealTimers());

test('without a connection, a change waits for one and then tells its age', async () => {
  update.mockRejectedValueOnce(OFFLINE).mockRejectedValueOnce(OFFLINE);
  const saved = jest.fn();
  savePurchase({ purchaseId: '7', availableQuantityFloat: 2 }).then(saved);
  await pass(5999);
  expect(saved).not.toHaveBeenCalled();
  await pass(1);
  expect(saved).toHaveBeenCalledTimes(1);
  expect(told).toHaveBeenCalledTimes(1);
  expect(update).toHaveBeenLastCalledWith({
    purchaseId: '7',
    availableQuantityFloat: 2,
    madeSecondsAgo: 6,
  });
});

test('food that is frozen without a connection stays frozen, and is saved later', async () => {
  freeze.mockRejectedValueOnce(OFFLINE);
  const shown = jest.fn();
  editingOf({ id: '7', frozen: false }, shown).toggleFrozen();
  await pass(2999);
  expect(shown.mock.calls).toEqual([[{ frozen: true }]]);
  await pass(1);
  expect(freeze).toHaveBeenLastCalledWith({ purchaseId: '7', frozen: true, madeSecondsAgo: 3 });
});

test('a change that waits isn’t sent under the next user’s token', async () => {
  update.mockRejectedValueOnce(OFFLINE);
  savePurchase({ purchaseId: '7', status: 'Consumed' });
  await settled();
  store.dispatch(logUserOut());
  await forgetServerData();
  await pass(10_000);
  expect(update).toHaveBeenCalledTimes(1);
});

/** The session ends while a removal could still be undone. Then the same user signs in. */
async function removeAndSignInAgain() {
  remove.mockRejectedValueOnce(new Error('Signature has expired'));
  undoOptimisticAction({
    text: 'Removing',
    actionCallback: () => setStatus(['7'], 'Consumed'),
    optimisticActionCallback: () => {},
    undoActionCallback: () => {},
  });
  store.dispatch(sessionExpired());
  await settled();
  store.dispatch(logUserOut());
  await statePersistor.purge();
  await forgetServerData();
  expect(remove).toHaveBeenCalledTimes(1);

  knowRosa();
  store.dispatch(login());
  await pass(0);
  expect(remove).toHaveBeenCalledTimes(2);
}

test('what could still be undone when the session expired is sent after the next sign-in', async () => {
  await removeAndSignInAgain();
  store.dispatch(login());
  await pass(0);
  expect(remove).toHaveBeenCalledTimes(2);
});

test.each([
  ['refused', 'BAD_REQUEST', 1],
  ['no longer needed', 'NOT_FOUND', 0],
])(
  'the user hears of a late change that is refused, but not if it is no longer needed: %s',
  async (_, code, toasts) => {
    const shown = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
    const errors = [{ message: 'Not this one', extensions: { code } }];
    remove.mockRejectedValue(new CombinedGraphQLErrors({ errors }));
    await removeAndSignInAgain();
    expect(shown).toHaveBeenCalledTimes(toasts);
  },
);
