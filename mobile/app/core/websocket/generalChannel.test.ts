import { gql } from '@apollo/client';
import type { UnknownAction } from 'redux';
import { call, takeEvery } from 'typed-redux-saga';
import { appState } from '../../platform/services/appState';
import {
  LOGIN,
  LOGOUT,
  WEBSOCKET_ERROR,
  WEBSOCKET_EVENT_PLAN,
  WEBSOCKET_EVENT_SHOPPING_LIST,
} from '../actions/actionTypes';
import { change, defineChange } from '../data/change';
import { client, forgetServerData } from '../data/client';
import { saveToken } from '../storage/sessionToken';
import { settled, startFlow } from '../store/testing';
import { rootWebsockets } from './generalChannel';
import { listenToGeneralChannel } from './listenToGeneralChannel';

class Socket {
  static readonly OPEN = 1;
  static all: Socket[] = [];
  readyState = 0;
  onmessage?: (event: { data: string }) => void;
  onclose?: (event: object) => void;
  close = jest.fn();

  constructor(readonly address: string) {
    Socket.all.push(this);
  }
  open() {
    this.readyState = Socket.OPEN;
  }
  say(message: unknown) {
    this.onmessage?.({ data: typeof message === 'string' ? message : JSON.stringify(message) });
  }
}

const listeners = new Set<Parameters<typeof appState.onChange>[0]>();
jest.spyOn(appState, 'onChange').mockImplementation(listener => {
  listeners.add(listener);
  return () => listeners.delete(listener);
});
const comeBack = () => {
  for (const listener of listeners) listener('active');
};

const seen: UnknownAction[] = [];
const socket = () => Socket.all[Socket.all.length - 1];
let store: ReturnType<typeof startFlow>;

beforeEach(async () => {
  jest.useFakeTimers();
  global.WebSocket = Socket as never;
  Socket.all = [];
  await saveToken('abc');
  store = startFlow(function* () {
    yield* takeEvery('*', (action: UnknownAction) => void seen.push(action));
    yield* call(rootWebsockets);
  });
  store.dispatch({ type: LOGIN });
  await settled();
  seen.length = 0;
});

afterEach(() => {
  store.dispatch({ type: LOGOUT });
});

test('each known message dispatches one action, and unknown ones are ignored', () => {
  const plan = { payload_type: 'plan', actions: ['update_plan'] };
  socket().say({ payload_type: 'weather' });
  socket().say('{ no JSON');
  socket().say(plan);
  expect(seen).toEqual([{ type: WEBSOCKET_EVENT_PLAN, payload: plan }]);
  expect(socket().close).not.toHaveBeenCalled();
});

test.each([
  ['that fails', () => socket().say({ payload_type: 'plan', error: 'no' }), 0],
  ['that closes', () => socket().onclose?.({}), 0],
  ['that does not open in time', () => {}, 12_000],
])('a socket %s is replaced after 3 seconds', async (_, fail, noticedAfter) => {
  const first = socket();
  fail();
  jest.advanceTimersByTime(noticedAfter);
  await settled();
  expect(seen).toEqual([{ type: WEBSOCKET_ERROR }]);
  expect(first.close).toHaveBeenCalled();

  await saveToken('new');
  jest.advanceTimersByTime(2999);
  await settled();
  expect(socket()).toBe(first);
  jest.advanceTimersByTime(1);
  await settled();
  expect(socket().address).toBe('ws://localhost:4000/ws/general/new/');
});

test('if no channel opens any more, the user is read again, ever less often: the session may have ended', async () => {
  const request = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('refused'));
  const requestsAfter: number[] = [];
  for (let attempt = 0; attempt <= 8; attempt += 1) {
    socket().onclose?.({});
    await settled();
    requestsAfter.push(request.mock.calls.length);
    jest.advanceTimersByTime(3000);
    await settled();
  }
  expect(requestsAfter).toEqual([0, 1, 2, 2, 3, 3, 3, 3, 4]);
  request.mockRestore();
});

test('a socket stays open for as long as it receives messages', async () => {
  // On a slow line, the connection takes a while.
  jest.advanceTimersByTime(5000);
  socket().open();
  for (let time = 0; time < 60_000; time += 4000) {
    jest.advanceTimersByTime(4000);
    socket().say({ payload_type: 'ping' });
  }
  await settled();
  expect(Socket.all).toHaveLength(1);
  expect(seen).toEqual([]);

  jest.advanceTimersByTime(13_000);
  await settled();
  expect(seen).toEqual([{ type: WEBSOCKET_ERROR }]);
  jest.advanceTimersByTime(3000);
  await settled();
  expect(Socket.all).toHaveLength(2);
});

test('whoever returns to the application is connected again at once', async () => {
  socket().open();
  const sleepMs = 60_000;
  jest.setSystemTime(Date.now() + sleepMs);
  comeBack();
  await settled();
  expect(Socket.all).toHaveLength(2);

  socket().onclose?.({});
  await settled();
  expect(Socket.all).toHaveLength(2);
  comeBack();
  await settled();
  expect(Socket.all).toHaveLength(3);
});

test('a new connection only reads again what has changed in the meantime', async () => {
  const sendNews = (changes: object) =>
    socket().say({ payload_type: 'news', news: { householdId: '1', changes } });
  socket().open();
  sendNews({ list: 3, plans: 4 });
  expect(seen).toEqual([]);
  socket().onclose?.({});
  await settled();
  jest.advanceTimersByTime(3000);
  await settled();
  seen.length = 0;
  socket().open();
  sendNews({ list: 7, plans: 4 });
  await settled();
  expect(seen).toEqual([
    {
      type: WEBSOCKET_EVENT_SHOPPING_LIST,
      payload: { payload_type: 'shopping_list', actions: ['update_shopping_list'] },
    },
  ]);
});

test('what was changed without a connection is sent before the lists are read again', async () => {
  const EAT = defineChange({
    name: 'eat',
    recordIds: () => [],
    show: () => [],
    send: (_, post) => post(gql`mutation eat { eat { success } }` as never, {}),
  });
  const request = jest
    .spyOn(globalThis, 'fetch')
    .mockRejectedValue(new Error('Network request failed'));
  socket().onclose?.({});
  change(EAT, {});
  await settled();
  jest.advanceTimersByTime(3000);
  await settled();

  const { promise, resolve } = Promise.withResolvers<Response>();
  request.mockReset().mockReturnValue(promise);
  seen.length = 0;
  socket().say({ payload_type: 'news', news: { householdId: '1', changes: { list: 9 } } });
  await settled();
  expect(request).toHaveBeenCalledTimes(1);
  expect(seen).toEqual([]);
  resolve(new Response(JSON.stringify({ data: { eat: { success: true } } })));
  await settled();
  expect(seen.map(({ type }) => type)).toContain(WEBSOCKET_EVENT_SHOPPING_LIST);
  request.mockRestore();
});

test('what was asked before the connection broke is asked again once it is back', async () => {
  const request = jest.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}));
  const reading = client.query({ query: gql`query stuck { shoppingList }` }).catch(() => {});
  await settled();
  expect(request).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(6000);
  socket().onclose?.({});
  await settled();
  jest.advanceTimersByTime(3000);
  await settled();
  expect(request).toHaveBeenCalledTimes(1);
  socket().say({ payload_type: 'news' });
  await settled();
  expect(request).toHaveBeenCalledTimes(2);
  await forgetServerData();
  await reading;
  request.mockRestore();
});

test.each([
  ['while connected', () => {}],
  ['while waiting to connect again', () => socket().onclose?.({})],
])('signing out %s ends the channel for good', async (_, before) => {
  before();
  store.dispatch({ type: LOGOUT });
  jest.advanceTimersByTime(60_000);
  await settled();
  expect(socket().close).toHaveBeenCalled();
  expect(Socket.all).toHaveLength(1);
});

test('a screen has its own socket, which closes when the user leaves it', async () => {
  const heard = jest.fn();
  const stopListening = listenToGeneralChannel(heard);
  await settled();
  const [, late] = Socket.all;
  jest.advanceTimersByTime(12_000);
  await settled();
  expect(late.close).toHaveBeenCalled();
  store.dispatch({ type: LOGOUT });

  jest.advanceTimersByTime(3000);
  await settled();
  expect(Socket.all).toHaveLength(3);
  socket().say({ payload_type: 'plan' });
  await settled();
  expect(heard.mock.calls).toEqual([[{ payload_type: 'plan' }]]);

  stopListening();
  jest.advanceTimersByTime(60_000);
  await settled();
  expect(socket().close).toHaveBeenCalled();
  expect(Socket.all).toHaveLength(3);
});
