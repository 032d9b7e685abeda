import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { print } from '@apollo/client/utilities';
import { screen } from '@testing-library/react-native';
import { siteName } from 'backend/standIns/site';
import { RETAILERS } from 'backend/stores/retailerList';
import { renderWithStore } from '../components/testing';
import { LOGIN, LOGOUT } from '../core/actions/actionTypes';
import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import { startFlow } from '../core/store/testing';
import { knowRosa, rosa } from '../core/user/testing';
import type { Cookies } from '../platform/retailerSites/siteCookies.types';
import * as siteRequest from '../platform/retailerSites/siteRequest';
import { settings } from '../platform/settings/settings';
import { ConnectionStatusRow } from '../stores/components/ConnectionStatusRow';
import {
  EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
  PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION,
  SAVE_WEB_VIEW_STORE_RESPONSES_MUTATION,
  SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
} from './catalog/orderImportCatalog';
import {
  STORE_CONNECTIONS_QUERY,
  type StoreConnectionNode,
  UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION,
} from './catalog/storeConnectionsCatalog';
import { refreshStoreConnectionsCache } from './connectionUpdates';
import { rootStores } from './flows/storeFlows';
import { type HiddenWebviews, setWebviewManagerRef } from './hiddenWebviews';
import { getProviderForStore } from './providers/getProviderForStore';
import { sendStoreWebviewInvoicesToServer } from './storeConnectionActions';
import { storeResponsesArrived } from './uploads';

// Tests the real importers with the real back end, which includes stand-ins for the retailers'
// sites.

const dataFolder = mkdtempSync(join(tmpdir(), 'larderix-'));
let backEnd: ChildProcess;
let address = '';
let token = '';

/** While a retailer doesn't answer at all, this replaces the time that the application waits. */
let longestAnswerMs = 0;

type Message = { method?: string; headers?: Record<string, string>; body?: string | null };

/** Sends a request as a phone would: with exactly these headers, and without other cookies. */
const exchange = (url: string, { method = 'GET', headers, body }: Message = {}) =>
  new Promise<{ status: number; text: string; cookies: string[] }>((resolve, reject) => {
    const sent = request(url, { method, headers }, answer => {
      let text = '';
      answer.on('data', part => {
        text += part;
      });
      answer.on('end', () =>
        resolve({
          status: answer.statusCode ?? 0,
          text,
          cookies: answer.headers['set-cookie'] ?? [],
        }),
      );
    });
    sent.on('error', reject);
    if (longestAnswerMs) {
      sent.setTimeout(longestAnswerMs, () => sent.destroy(new Error('No answer')));
    }
    sent.end(body ?? undefined);
  });

const pull = (lever: string, order: object) =>
  exchange(`${address}/dev/${lever}`, { method: 'POST', body: JSON.stringify(order) });

async function ask<Data>(query: string, variables: object = {}): Promise<Data> {
  const { text } = await exchange(`${address}/graphql`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: `Bearer ${token}` },
    body: JSON.stringify({ query, variables }),
  });
  return JSON.parse(text).data;
}

/** The cookies of the web views, by site. */
const mockJars = new Map<string, Cookies>();
jest.mock('../platform/retailerSites/siteCookies', () => ({
  readSiteCookies: async (site: string) => ({ ...mockJars.get(site) }),
  writeSiteCookies: async (site: string, cookies: Cookies) =>
    mockJars.set(site, { ...mockJars.get(site), ...cookies }),
  forgetSites: async () => mockJars.clear(),
}));
const siteOfPage = (url: string) => /^.*\/sites\/[^/?]+/.exec(url)?.[0] ?? '';

/** Rosa's account at the retailer. Each test uses a different one. */
let account = '';
const signInForm = () => `email=${account}&password=secret`;

const cookiesFor = (site: string) =>
  Object.values(mockJars.get(site) ?? {})
    .map(({ name, value }) => `${name}=${value}`)
    .join('; ');

async function visit(url: string, form?: string) {
  const site = siteOfPage(url);
  const jar = mockJars.get(site) ?? {};
  const { cookies, text } = await exchange(url, {
    method: form ? 'POST' : 'GET',
    headers: { Cookie: cookiesFor(site), 'sec-fetch-mode': 'navigate' },
    body: form,
  });
  for (const cookie of cookies) {
    const [, name, value] = /^([^=]+)=([^;]*)/.exec(cookie) as RegExpExecArray;
    if (cookie.includes('Max-Age=0')) delete jar[name];
    else jar[name] = { name, value };
  }
  mockJars.set(site, jar);
  return text;
}

jest.spyOn(siteRequest, 'askSite').mockImplementation(async ({ url, ...message }) => {
  const { status, text, cookies } = await exchange(url, message);
  return { status, text, setCookie: cookies.join(', ') };
});

// Importing includes pauses, as a person would make them.
const realTimeout = setTimeout;
jest
  .spyOn(globalThis, 'setTimeout')
  .mockImplementation(((work: () => void, pauseMs = 0) =>
    realTimeout(work, pauseMs > 100_000 ? pauseMs : pauseMs / 1000)) as never);

beforeAll(async () => {
  backEnd = spawn(process.execPath, ['--disable-warning=ExperimentalWarning', 'server.ts'], {
    cwd: join(__dirname, '../../../backend'),
    env: {
      ...process.env,
      PORT: '0',
      DATA_DIR: dataFolder,
      DEV_LEVERS: '1',
      RETAILER_STAND_INS: '1',
      OPEN_FOOD_FACTS_URL: '',
      // The test doesn't need the application's build, which may be incomplete at the moment.
      WEB_BUILD: 'none',
    },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  address = await new Promise(resolve =>
    backEnd.stdout?.on('data', text => {
      const found = /http:\/\/localhost:\d+/.exec(String(text));
      if (found) resolve(found[0]);
    }),
  );
  token = JSON.parse((await pull('token', { user: 'grace@larderix.example' })).text);
  const standIn = (name: string) => `${address}/sites/${name}`;
  Object.assign(settings.retailerSites, {
    walmartStatic: standIn('walmart_static'),
    targetOrders: `${standIn('target')}/api`,
    giantEagleOrders: standIn('giant_eagle'),
    giantEagleSignIn: standIn('giant_eagle'),
    costcoOrders: standIn('costco'),
    costcoSignIn: standIn('costco'),
  });
  for (const name of Object.keys(settings.storeSites)) {
    settings.storeSites[name] = standIn(siteName(name));
  }
}, 300_000);

afterAll(async () => {
  backEnd.kill();
  rmSync(dataFolder, { recursive: true, force: true });
});

// These mutations are passed on to the real back end. The queries are answered here.
const forward = <Data, Variables extends OperationVariables>(
  document: TypedDocumentNode<Data, Variables>,
) =>
  answerTo(document).mockImplementation(async variables => {
    await ask(print(document), { ...variables, deviceUuid: 'a' });
    return {} as never;
  });
forward(PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION);
forward(SAVE_WEB_VIEW_STORE_RESPONSES_MUTATION);
forward(UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION);
answerTo(EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY);
const setOutcome = forward(SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION);

/** Kroger's page requests the list by itself. If the user isn't signed in, it signs in first. */
async function openPurchases(site: string) {
  if (!mockJars.get(site)?.loggedIn) await visit(`${site}/signin`, signInForm());
  const url = `${site}/mypurchases/api/v1/receipt/summary/by-user-id`;
  const { status, text } = await exchange(url, { headers: { Cookie: cookiesFor(site) } });
  return { url, statusCode: status, rawTextResponse: text };
}

/** Returns what a page's script finds in the storage of a site that keeps its tokens there. */
async function entriesOf(site: string) {
  const stored: [string, string][] = JSON.parse(
    /of (\[\[.*\]\])\) localStorage/.exec(await visit(`${site}/`))?.[1] ?? '[]',
  );
  return stored.map(([key, text]) =>
    text.includes('secret') ? JSON.parse(text) : { credentialType: key, value: text },
  );
}

setWebviewManagerRef({
  refreshWebsiteCookies: async (url: string) => {
    await visit(url).catch(() => {});
  },
  mountCustomJSWebview: async ({ url, onMessageCallback }) => {
    const captured = await openPurchases(siteOfPage(url)).catch(() => undefined);
    if (captured) await onMessageCallback(captured);
  },
} as HiddenWebviews);

type Connection = {
  store: { id: string; name: string; loginUrl: string };
  storeConnectionId: string;
};

async function findStore(name: string) {
  const { allStores } = await ask<{ allStores: { edges: { node: Connection['store'] }[] } }>(
    '{ allStores { edges { node { id name loginUrl } } } }',
  );
  return allStores.edges.find(({ node }) => node.name === name)?.node as Connection['store'];
}

/** Tells Rosa's device of her account. */
function know(connection: Connection) {
  const { store, storeConnectionId: id } = connection;
  answerTo(STORE_CONNECTIONS_QUERY, {
    usersStoreConnections: {
      edges: [{ node: { id, user: { id: rosa.id }, store, nativeWebviewConnected: true } }],
    },
  });
  return connection;
}

/** Creates Rosa's account at the retailer, for both her device and the back end. */
async function connect(name: string) {
  const store = await findStore(name);
  const made = await ask<{ createStoreConnectionMutation: { storeConnection: { id: string } } }>(
    `mutation { createStoreConnectionMutation(storeId: ${store.id}, credentialsStatus: "Verified", deviceUuid: "a") {
       storeConnection { id } } }`,
  );
  return know({ store, storeConnectionId: made.createStoreConnectionMutation.storeConnection.id });
}

const countOrders = async (storeId: string) => {
  const { invoiceList } = await ask<{ invoiceList: { edges: object[] } }>(
    `{ invoiceList(storeId: ${storeId}, first: 200) { edges { node { id } } } }`,
  );
  return invoiceList.edges.length;
};

async function importOrders(connection: Connection) {
  await client.clearStore();
  knowRosa();
  setOutcome.mockClear();
  const store = startFlow(rootStores);
  store.dispatch({ type: LOGIN });
  store.dispatch(sendStoreWebviewInvoicesToServer(connection));
  while (setOutcome.mock.calls.length === 0) await new Promise(later => realTimeout(later, 20));
  store.dispatch({ type: LOGOUT });
  // The back end has stored what this import has found.
  await Promise.all([storeResponsesArrived(), setOutcome.mock.results[0].value]);
  return setOutcome.mock.calls[0][0].scrapeStatus;
}

async function signIn({ store }: Connection) {
  await visit(store.loginUrl, signInForm());
  const provider = getProviderForStore({ store });
  if (provider?.hasCustomJsLoginTrigger()) {
    const data = await entriesOf(provider.getDomain());
    expect(await provider.customJsLoginDataReceived({ data })).toBe(true);
  }
  expect(await provider?.isUserLoggedInCookies()).toBe(true);
}

const ORDERS = 12;

const MOODS = [
  ['friendly', undefined, 0],
  ['slow', 'delayed', 0],
  ['asking for a captcha half-way', 'captcha', 5],
  ['too busy half-way', 'busy', 5],
  ['broken half-way', 'broken', 5],
  ['drawn anew half-way', 'changed', 5],
  ['forgetting the session half-way', 'expired', 5],
  ['falling silent half-way', 'silent', 5],
  ['listing an order twice', 'twice', 0],
  ['without purchases in its shops', 'online', 0],
] as const;

const IMPORTED = RETAILERS.filter(({ signInPath }) => signInPath);

test.each(
  IMPORTED.flatMap(({ name }) =>
    MOODS.map(([words, mood, after]) => [name, words, mood, after] as const),
  ),
)('%s, %s, brings every order once', async (name, _, mood, after) => {
  const connection = await connect(name);
  const { id } = connection.store;
  const before = await countOrders(id);
  mockJars.clear();
  account = `rosa.${mood}@larderix.example`;
  await signIn(connection);

  if (mood) await pull('mood', { user: account, mood, after });
  longestAnswerMs = mood === 'silent' ? 200 : 0;
  await importOrders(connection);
  longestAnswerMs = 0;
  expect(await countOrders(id)).toBeGreaterThan(before);
  await pull('mood', { user: account });
  // The next import reads what has failed before.
  expect(await importOrders(connection)).toBe('Done');
  expect((await countOrders(id)) - before).toBe(ORDERS);
});

async function readConnection(id: string) {
  const { usersStoreConnections } = await ask<{
    usersStoreConnections: { edges: { node: StoreConnectionNode }[] };
  }>(
    `{ usersStoreConnections(deviceUuid: "a") { edges { node {
         id credentialsStatus credentialsStatusForCurrentDevice scrapeStatus lastScrapeAt
         nativeWebviewConnected } } } }`,
  );
  return usersStoreConnections.edges.find(({ node }) => node.id === id)?.node;
}

/** Shows what somebody reads after pressing "Update". */
async function showStatus({ store, storeConnectionId }: Connection) {
  const connection = { ...(await readConnection(storeConnectionId)), store } as StoreConnectionNode;
  await renderWithStore(<ConnectionStatusRow connection={connection} isReadOnly={false} />);
}

const REFUSED = 'Invalid credentials';
const TRIES_AGAIN = /^We couldn’t read your orders just now and will try again/;

test.each(
  IMPORTED.flatMap(({ name }) =>
    (
      [
        ['has no orders', 'empty', /^Last checked/, 0],
        ['forbids the list', 'forbidden', name === 'Kroger' ? REFUSED : 'Connection error', ORDERS],
        ['never answers', 'silent', TRIES_AGAIN, ORDERS],
        ['knows a new password', 'locked', REFUSED, ORDERS],
      ] as const
    ).map(([words, mood, text, orders]) => [name, words, mood, text, orders] as const),
  ),
)('%s %s: the user reads it, and misses no order later', async (name, _, mood, text, orders) => {
  const connection = await connect(name);
  const { id } = connection.store;
  const before = await countOrders(id);
  mockJars.clear();
  // Other accounts than above, whose orders have been imported.
  account = mood === 'empty' ? 'empty@larderix.example' : `ana.${mood}@larderix.example`;
  await signIn(connection);
  await pull('mood', { user: account, mood });
  longestAnswerMs = mood === 'silent' ? 200 : 0;
  await importOrders(connection);
  longestAnswerMs = 0;
  await showStatus(connection);
  expect(screen.getByText(text)).toBeVisible();
  expect(await countOrders(id)).toBe(before);

  await pull('mood', { user: account });
  await signIn(connection);
  expect(await importOrders(connection)).toBe('Done');
  expect((await countOrders(id)) - before).toBe(orders);
});

test.each([
  ['has no orders', 'empty', /^Last checked/],
  ['wants to see a person', 'captcha', 'The store wants to see that you are a person'],
  ['never answers', 'waiting', /hasn’t answered yet. We’ll keep trying/],
  ['knows a new password', 'invalid', REFUSED],
])('a store where the back end signs in %s: the user reads it', async (_, username, text) => {
  const names = RETAILERS.filter(({ signInPath }) => !signInPath).map(({ name }) => name);
  for (const name of names) {
    const store = await findStore(name);
    const made = await ask<{ connectStoreMutation: { storeConnection: { id: string } } }>(
      `mutation { connectStoreMutation(storeId: ${store.id}, username: "${username}", password: "x") {
         storeConnection { id } } }`,
    );
    const { id } = made.connectStoreMutation.storeConnection;
    while ((await readConnection(id))?.credentialsStatus === 'Checking') {
      await new Promise(later => realTimeout(later, 100));
    }
    const connection = know({ store, storeConnectionId: id });
    await client.clearStore();
    knowRosa();
    await refreshStoreConnectionsCache();
    await showStatus(connection);
    expect(screen.getByText(text)).toBeVisible();
    await ask(`mutation { deleteStoreConnection(id: ${id}) { success } }`);
  }
});
