import { gql } from '@apollo/client';
import { appState } from '../../../../platform/services/appState';
import { secureStorage } from '../../../../platform/storage/secureStorage';
import { type AppStore, setAppStore } from '../../../store/appStore';
import { noteWholeChange } from '../upToDate/newestAnswers';
import { serverTime } from '../upToDate/serverTime';
import { client, forgetServerData } from './client';

// Each test fails if two neighbours among the links change places.

const dispatch = jest.fn();
setAppStore(
  { dispatch, getState: () => ({ authProps: { loggedIn: true } }) } as unknown as AppStore,
  {
    purge: async () => {},
    whenRestored: async () => {},
    whenWorkIsStored: async () => {},
    forgetWork: async () => {},
  },
);

const settled = () => new Promise(setImmediate);

type Request = { variables: object; keepalive?: boolean; answer: (body: object) => Promise<void> };
let sent: Request[] = [];

jest.spyOn(globalThis, 'fetch').mockImplementation(
  (_, { body, keepalive } = {}) =>
    new Promise(resolve => {
      const answer = async (answered: object) => {
        resolve(new Response(JSON.stringify(answered)));
        await settled();
      };
      sent.push({ ...JSON.parse(String(body)), keepalive, answer });
    }),
);

beforeEach(() => {
  sent = [];
  jest.clearAllMocks();
});

const SAVE = gql`mutation save { save { ok } }`;

test('a request is completed once the token was read: with the device’s id, the time and the page as they are then', async () => {
  const clock = jest.spyOn(performance, 'now');
  const now = jest.spyOn(Date, 'now');
  const [start, uptime] = [Date.now(), performance.now()];
  const tokenReads: (() => void)[] = [];
  jest.spyOn(secureStorage, 'getItem').mockImplementation(
    () =>
      new Promise(resolve => {
        tokenReads.push(() => resolve(null));
      }),
  );
  const stores = client.query({
    query: gql`
      query usersStoreConnections($deviceUuid: String) { stores(deviceUuid: $deviceUuid) { id } }
    `,
  });
  const saving = client.mutate({ mutation: SAVE });
  await settled();
  const page = jest.spyOn(appState, 'current').mockReturnValue('background');
  now.mockReturnValue(start + 5000);
  clock.mockReturnValue(uptime + 5000);
  for (const end of tokenReads) end();
  await settled();
  page.mockRestore();

  expect(sent).toMatchObject([
    { variables: { deviceUuid: expect.any(String) } },
    { keepalive: true },
  ]);
  const extensions = { serverTime: start - 60_000 };
  await sent[0].answer({ data: { stores: [] }, extensions });
  expect(serverTime()).toBe(extensions.serverTime);
  await sent[1].answer({ data: { save: null } });
  await Promise.all([stores, saving]);
  for (const mock of [clock, now]) mock.mockRestore();
});

test('the end of a former session doesn’t end the present one', async () => {
  client.mutate({ mutation: SAVE }).catch(() => {});
  await settled();
  await forgetServerData();
  await sent[0].answer({ errors: [{ message: 'Signature has expired' }] });
  expect(dispatch).not.toHaveBeenCalled();
});

test('only the newest answer gets into the state', async () => {
  const carts = client.query({ query: gql`query shoppingCartsQuery { shoppingCarts { edges } }` });
  await settled();
  noteWholeChange('carts');
  for (const number of [30, 31]) {
    const extensions = { age: { number, areas: ['carts'] } };
    await sent.at(-1)?.answer({ data: { shoppingCarts: { edges: [number] } }, extensions });
  }
  await carts;
  expect(dispatch.mock.calls).toMatchObject([[{ payload: { shoppingCarts: [31] } }]]);
});
