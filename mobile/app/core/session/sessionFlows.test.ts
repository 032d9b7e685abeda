import { gql } from '@apollo/client';
import { all, call } from 'typed-redux-saga';
import { facebookLogin } from '../../platform/services/facebookLogin';
import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { secureStorage } from '../../platform/storage/secureStorage';
import { hideCheckedSlItems } from '../../shoppingList/shoppingState';
import { changeLoginState, login, resetLoginState } from '../actions/sessionActions';
import { change, defineChange } from '../data/change';
import { client, persistor } from '../data/client';
import { initializeDeviceUUID } from '../data/connection';
import { isFacebookAuthSet } from '../storage/records';
import { getToken } from '../storage/sessionToken';
import { pass, settled, startFlow } from '../store/testing';
import { ToastService } from '../toast/toastService';
import { endLastSessionFlow } from './endSession';
import { changeLoginStateFlow, refreshTokenFlow, resetLoginStateFlow } from './sessionFlows';

jest.mock('../../platform/services/facebookLogin', () => ({
  facebookLogin: { logOut: jest.fn() },
}));

const send = jest.fn(async (): Promise<object> => ({}));
const TICK = defineChange<object>({ name: 'tick', recordIds: () => ['milk'], send });
const tickWithUndo = () => change(TICK, {}, { undo: 'Ticked' });

const storedToken = () => secureStorage.getItem('AUTH_TOKEN');

const readUser = (token: string | null) =>
  client.writeQuery({
    query: gql`query user { me { id token firstName } }`,
    data: { me: { __typename: 'UserNode', id: '7', token, firstName: 'Ann' } },
  });

let store: ReturnType<typeof startFlow>;

beforeEach(async () => {
  send.mockClear();
  store = startFlow(function* () {
    yield* all([call(changeLoginStateFlow), call(resetLoginStateFlow), call(refreshTokenFlow)]);
  });
  store.dispatch(changeLoginState(true, 'first token'));
  await settled();
});

afterEach(async () => {
  store.dispatch(changeLoginState(false));
  await settled();
  jest.restoreAllMocks();
});

test('signing out removes all data of the user, even if one of its steps fails, and tells what isn’t sent', async () => {
  const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const deviceUuid = await initializeDeviceUUID();
  await isFacebookAuthSet(true);
  jest.mocked(facebookLogin.logOut).mockRejectedValueOnce(new Error('no answer'));
  store.dispatch(hideCheckedSlItems());
  readUser('fresh token');
  await persistor.persist();
  send.mockRejectedValueOnce(new Error('a change that could not be sent'));
  tickWithUndo();

  store.dispatch(changeLoginState(false));
  await settled();
  const keys = await keyValueStorage.getAllKeys();
  const left = await Promise.all(keys.map(key => keyValueStorage.getItem(key)));
  expect(left.sort()).toEqual([deviceUuid, 'true'].sort());
  expect(await storedToken()).toBeNull();
  expect(client.cache.extract()).toEqual({});
  expect(toast).toHaveBeenLastCalledWith(expect.stringContaining('1 change hasn’t been sent yet'));
});

test('signing out also works when the storage is full', async () => {
  const token = `x.${btoa(JSON.stringify({ session: 'last' }))}.x`;
  store.dispatch(changeLoginState(true, token));
  tickWithUndo();
  jest.spyOn(keyValueStorage, 'setItem').mockRejectedValue(new Error('No space left'));
  store.dispatch(changeLoginState(false));
  await settled();
  expect(send).toHaveBeenCalledTimes(1);
  expect(await getToken()).toBeNull();
});

test('a storage that cannot be read does not keep users from signing in', async () => {
  jest.spyOn(keyValueStorage, 'getItem').mockRejectedValue(new Error('Access denied'));
  const { dispatch } = startFlow(function* () {
    yield* all([call(changeLoginStateFlow), call(endLastSessionFlow)]);
  });
  await settled();
  dispatch(changeLoginState(true, 'second token'));
  await settled();
  expect(await getToken()).toBe('second token');
});

test('signing out also removes a token that is still being stored', async () => {
  store.dispatch(changeLoginState(true, 'second token'));
  store.dispatch(changeLoginState(false));
  await settled();
  expect(await storedToken()).toBeNull();
});

test('while signing out waits for a change to be saved, a restart finds no user, and a new session can begin', async () => {
  send.mockReturnValueOnce(new Promise(() => {}));
  change(TICK, {});
  store.dispatch(changeLoginState(false));
  await settled();
  expect([await getToken(), await storedToken()]).toEqual(['first token', null]);

  store.dispatch(changeLoginState(true, 'second token'));
  await settled();
  expect(await storedToken()).toBe('second token');
  expect(store.getState().authProps.loggedIn).toBe(true);
});

test('waiting changes are sent with the token of their user', async () => {
  const tokens: unknown[] = [];
  send.mockImplementationOnce(async () => ({ count: tokens.push(await getToken()) }));
  tickWithUndo();
  store.dispatch(resetLoginState('other token'));
  await settled();
  expect(tokens).toEqual(['first token']);
  expect(await storedToken()).toBe('other token');
});

test('after a restart the user is requested, and the new token in the answer is stored', async () => {
  const ask = jest.spyOn(client, 'query').mockImplementation(async () => {
    readUser('fresh token');
    return { data: undefined };
  });
  readUser(null);
  store.dispatch(login());
  await settled();
  expect(ask).toHaveBeenCalledTimes(1);
  expect(await storedToken()).toBe('fresh token');
});

test('a user without a new token doesn’t remove the stored one', async () => {
  readUser('second token');
  store.dispatch(login());
  readUser(null);
  await settled();
  expect(await storedToken()).toBe('second token');
});

test('signed out without a connection, the back end is told of the session’s end later', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const token = `x.${btoa(JSON.stringify({ session: 'last' }))}.x`;
  const app = startFlow(function* () {
    yield* all([call(changeLoginStateFlow), call(endLastSessionFlow)]);
  });
  const tell = jest.spyOn(client, 'mutate').mockRejectedValue(new Error('Network request failed'));
  app.dispatch(changeLoginState(true, token));
  await settled();
  app.dispatch(changeLoginState(false));
  await pass(120_000);
  tell.mockReset().mockResolvedValue({});
  await pass(240_000);
  expect(tell.mock.calls).toMatchObject([[{ variables: { session: 'last' } }]]);
  jest.useRealTimers();
});
