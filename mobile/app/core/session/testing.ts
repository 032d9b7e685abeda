import { login, logUserOut } from '../actions/sessionActions';
import { forgetServerData } from '../data/client';
import { rootChanges } from '../data/connection';
import { appStore } from '../store/appStore';
import { pass } from '../store/testing';
import { knowRosa } from '../user/testing';
import { configureStore } from './configureStore';

/**
 * Gives each test a session of its own, in which changes are sent and these flows run. The test's
 * timers are fake.
 */
export function signInForEachTest(...flows: Parameters<typeof configureStore>[0]) {
  beforeEach(() => {
    jest.useFakeTimers({ doNotFake: ['setImmediate'] });
    configureStore([rootChanges, ...flows]).dispatch(login());
    knowRosa();
  });
  afterEach(async () => {
    appStore.dispatch(logUserOut());
    await forgetServerData();
    await pass(60_000);
    jest.useRealTimers();
  });
}
