import { login, logUserOut } from '../actions/sessionActions';
import { persistor } from '../data/client';
import { rootChanges } from '../data/connection';
import { madeChange } from '../data/inside/changes/unsentChanges';
import { answerTo, OFFLINE } from '../data/testing';
import { configureStore } from '../session/configureStore';
import { appStore } from '../store/appStore';
import { pass } from '../store/testing';
import { ToastService } from '../toast/toastService';
import * as currentUser from '../user/currentUser';
import { knowRosa } from '../user/testing';
import {
  completeOnce,
  getCurrentOnboardingStatus,
  ONBOARDING_MUTATION,
} from './onboardingProgress';

test('what a user does for the first time without a connection is recorded later', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
  const record = answerTo(ONBOARDING_MUTATION).mockRejectedValueOnce(OFFLINE);
  configureStore([rootChanges]).dispatch(login());
  knowRosa();
  await Promise.all([completeOnce('SCAN_A_BARCODE'), pass(0)]);
  await Promise.all([completeOnce('SCAN_A_BARCODE'), pass(0)]);
  expect(record).toHaveBeenCalledTimes(1);
  expect(getCurrentOnboardingStatus().scanABarcode).toBe(true);
  await pass(10_000);
  expect(record.mock.calls).toMatchObject([
    [{ onboardingStep: 'SCAN_A_BARCODE' }],
    [{ onboardingStep: 'SCAN_A_BARCODE' }],
  ]);
  appStore.dispatch(logUserOut());
});

test('a step that an earlier version couldn’t send is sent', async () => {
  const record = answerTo(ONBOARDING_MUTATION);
  const stored = { key: '1', madeAt: Date.now(), kind: 'first time', data: 'COOK_A_RECIPE' };
  const store = configureStore([rootChanges]);
  store.dispatch(madeChange(stored));
  store.dispatch(login());
  knowRosa();
  await pass(0);
  expect(record.mock.calls).toMatchObject([[{ onboardingStep: 'COOK_A_RECIPE' }]]);
  appStore.dispatch(logUserOut());
});

test('whoever records a step doesn’t wait until the whole cache is stored', async () => {
  jest.useRealTimers();
  jest.spyOn(persistor, 'persist').mockReturnValue(new Promise(() => {}));
  jest.spyOn(currentUser, 'fetchUser').mockResolvedValue({ me: null } as never);
  answerTo(ONBOARDING_MUTATION);
  configureStore([rootChanges]).dispatch(login());
  knowRosa();
  await completeOnce('IMPORT_YOUR_RECIPES');
  expect(persistor.persist).toHaveBeenCalled();
  appStore.dispatch(logUserOut());
});
