/*
 * Empties the pantry while the first request fails, turns the device clock back and checks the age
 * that the repeated request sends. That age tells the back end what to keep, so it has to grow
 * although the clock went back.
 */
import { login } from '../core/actions/sessionActions';
import { rootChanges } from '../core/data/connection';
import { adjustServerTime } from '../core/data/inside/upToDate/serverTime';
import { answerTo, OFFLINE } from '../core/data/testing';
import { configureStore } from '../core/session/configureStore';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { knowRosa } from '../core/user/testing';
import { DELETE_ALL_PURCHASES_MUTATION } from './catalog/purchaseChangesCatalog';
import { emptyPantry } from './deletePurchases';

test('if the clock was set back since, a pantry that was emptied offline keeps what others have bought', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
  const empty = answerTo(DELETE_ALL_PURCHASES_MUTATION);
  empty.mockRejectedValueOnce(OFFLINE);
  empty.mockResolvedValue({ deleteAllPurchases: { success: true, message: null } });
  knowRosa();
  configureStore([rootChanges]).dispatch(login());

  adjustServerTime(Date.now(), Date.now());
  emptyPantry();
  await settled();
  expect(empty).toHaveBeenCalledTimes(1);
  // Six hours are 21,600 seconds, so a plain difference of device times would come out negative.
  // Setting the time fires no timers; the ten seconds below do.
  jest.setSystemTime(Date.now() - 6 * 3_600_000);
  await jest.advanceTimersByTimeAsync(10_000);
  await settled();
  expect(empty.mock.lastCall?.[0].seenSecondsAgo).toBeGreaterThanOrEqual(3);
  jest.useRealTimers();
});
