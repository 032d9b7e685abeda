import { LOGIN, LOGOUT, WEBSOCKET_EVENT_STORE_CONNECTION } from '../../core/actions/actionTypes';
import { client } from '../../core/data/client';
import { answerTo, OFFLINE } from '../../core/data/testing';
import {
  getCookies,
  saveCookies,
  saveLastUserInvoicesChecked,
  saveRetailerSessionsUser,
} from '../../core/storage/records';
import { pass, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import {
  EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
  PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION,
  SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
} from '../catalog/orderImportCatalog';
import {
  STORE_CONNECTIONS_QUERY,
  UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION,
} from '../catalog/storeConnectionsCatalog';
import { refreshStoreConnectionsCache } from '../connectionUpdates';
import type { InvoiceIdsPage, StoreExchange } from '../providers/exchange';
import { WalmartProvider } from '../providers/WalmartProvider';
import { sendStoreWebviewInvoicesToServer } from '../storeConnectionActions';
import {
  addProcessedOrderIdsForStoreConnection,
  countMissingOrders,
  getStoreConnectionsState,
  isOrderDue,
  setUpdatingStoreConnectionStatus,
} from '../storeConnectionsState';
import { rootStores } from './storeFlows';

const HALF_A_DAY_MS = 43_200_000;

const exchange = { statusCode: 200, rawTextResponse: '' } as StoreExchange;
const page = (orderIds: string[], next?: string, error = false): InvoiceIdsPage => ({
  ...exchange,
  loggedIn: true,
  error,
  captcha: false,
  orderIds,
  orderDetailsArgs: null,
  nextPageArgs: next ? { next } : {},
  hasNextOrdersPage: !!next,
});

const isSignedIn = jest.spyOn(WalmartProvider.prototype, 'isUserLoggedInCookies');
const readPage = jest.spyOn(WalmartProvider.prototype, 'pullStoreInvoiceIdsForPage');
const readOrder = jest.spyOn(WalmartProvider.prototype, 'pullStoreInvoice');
const readOrderIds = () => readOrder.mock.calls.map(([{ args }]) => args.orderId);

const upload = answerTo(PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION, {});
const uploadedCounts = () => upload.mock.calls.map(([{ requests }]) => requests?.length);
const setStatus = answerTo(UPDATE_STORE_CONNECTION_CREDENTIALS_STATUS_MUTATION, {});
const setOutcome = answerTo(SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION, {});
answerTo(EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY, {});

/**
 * Starts a session in which Rosa has three accounts at the same shop. Only the first one is
 * imported.
 */
async function start(
  credentialsStatusForCurrentDevice = 'Verified',
  userId?: string,
  scrapeStatus?: string,
) {
  await client.clearStore();
  knowRosa();
  const connection = {
    nativeWebviewConnected: true,
    credentialsStatusForCurrentDevice,
    scrapeStatus,
    user: { id: userId ?? rosa.id },
    store: { id: '1', name: 'Walmart', nativeWebviewImportEnabled: true },
  };
  answerTo(STORE_CONNECTIONS_QUERY, {
    usersStoreConnections: {
      edges: ['7', '8', '9'].map(id => ({ node: { ...connection, id } })),
    },
  });
  const store = startFlow(rootStores);
  store.dispatch({ type: LOGIN });
  return store;
}

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  jest.clearAllMocks();
  isSignedIn.mockResolvedValue(true);
  readPage.mockReset();
  readOrder.mockReset().mockImplementation(async () => ({ ...exchange, ...page([]) }));
  await saveLastUserInvoicesChecked(new Date(Date.now() - HALF_A_DAY_MS).toISOString());
});
afterEach(() => jest.useRealTimers());

test('the newest orders are sent first, and the import ends at the first known one', async () => {
  readPage
    .mockResolvedValueOnce(page(['9', '8', '8', '7', '6', '5'], 'older'))
    .mockResolvedValueOnce(page(['4', 'known', '3'], 'oldest'));
  const store = await start();
  store.dispatch(
    addProcessedOrderIdsForStoreConnection({ storeConnectionId: '7', orderIds: ['known'] }),
  );
  await pass(0);
  expect(readOrderIds()).toEqual(['9', '8', '7', '6', '5', '4']);
  expect(uploadedCounts()).toEqual([3, 2]);
  // From the second page on, there is a pause between two orders.
  await pass(3000);
  expect(readOrderIds()).toEqual(['9', '8', '7', '6', '5', '4', '3']);
  expect(readPage).toHaveBeenCalledTimes(2);
  expect(setOutcome.mock.calls[0][0]).toMatchObject({ scrapeStatus: 'Done' });
});

test.each([
  ['asks for a captcha', async () => ({ ...page(['1']), captcha: true }), 'Captcha Error'],
  ['answers with an error', async () => page(['1'], undefined, true), 'Error'],
  ['answers nothing that can be read', async () => undefined, 'Error'],
  ['breaks the import', () => Promise.reject(new Error('unexpected')), 'Error'],
])('a retailer that %s ends the import, and the next one may begin', async (_, answer, status) => {
  readPage.mockImplementation(answer);
  const store = await start();
  await pass(0);
  expect(readOrder).not.toHaveBeenCalled();
  expect(setOutcome.mock.calls[0][0]).toMatchObject({ scrapeStatus: status });
  expect(getStoreConnectionsState(store.getState()).updatingStoreConnectionsStatus['7']).toBe(
    false,
  );
});

test.each([
  ['Verified', [expect.objectContaining({ credentialsStatus: 'Invalid' })]],
  ['Invalid', []],
])('signed out at the retailer, a connection that was %s is Invalid', async (before, told) => {
  isSignedIn.mockResolvedValue(false);
  await start(before);
  await pass(0);
  expect(setStatus.mock.calls.flat()).toEqual(told);
  expect(readPage).not.toHaveBeenCalled();
});

test('the newest orders are read again once a day, because stores correct them', async () => {
  readPage.mockResolvedValue(page(['9', '8', '7', '6', '5']));
  const store = await start();
  store.dispatch(
    addProcessedOrderIdsForStoreConnection({
      storeConnectionId: '7',
      orderIds: ['8', '7', '6', '5'],
    }),
  );
  await pass(0);
  expect(readOrderIds()).toEqual(['9', '8', '7']);
  store.dispatch(
    addProcessedOrderIdsForStoreConnection({ storeConnectionId: '7', orderIds: ['9'] }),
  );
  await pass(HALF_A_DAY_MS);
  expect(readOrderIds()).toHaveLength(3);
  await pass(HALF_A_DAY_MS);
  expect(readOrderIds().slice(3)).toEqual(['9', '8', '7']);
});

test('an order that couldn’t be read is requested again after longer and longer pauses', async () => {
  readPage.mockImplementation(async () => page(['9']));
  const store = await start();
  await pass(0);
  expect(readOrderIds()).toEqual(['9']);
  expect(countMissingOrders(store.getState(), '7')).toBe(1);

  const times = [Date.now()];
  readOrder.mockImplementation(async () => {
    times.push(Date.now());
    return undefined;
  });
  await pass(HALF_A_DAY_MS);
  const pauses = times.slice(1).map((time, place) => time - times[place]);
  expect(pauses.length).toBeGreaterThan(3);
  expect(pauses.slice(1).every((pause, place) => pause > pauses[place])).toBe(true);

  const request = { store: { id: '1', name: 'Walmart' }, storeConnectionId: '7' };
  store.dispatch(sendStoreWebviewInvoicesToServer(request));
  await pass(0);
  expect(times).toHaveLength(pauses.length + 2);
});

test('orders whose answers haven’t arrived in the back end are read again at the next start', async () => {
  readPage.mockImplementation(async () => page(['9', '8', '7', '6', '5', 'known']));
  const known = addProcessedOrderIdsForStoreConnection({
    storeConnectionId: '7',
    orderIds: ['known'],
  });
  // The application is closed while the fifth order is read: the fourth waits for its upload.
  readOrder.mockImplementation(async ({ args }) =>
    args.orderId === '5' ? new Promise<never>(() => {}) : { ...exchange, ...page([]) },
  );
  const store = await start();
  store.dispatch(known);
  await pass(0);
  expect(uploadedCounts()).toEqual([3]);
  const { unprocessedOrderIds = {} } = getStoreConnectionsState(store.getState())
    .orderIdsForStoreConnection['7'];
  const due = Object.keys(unprocessedOrderIds).filter(id => isOrderDue(unprocessedOrderIds[id]));
  expect(due.sort()).toEqual(['5', '6']);
});

test('older orders are imported later if the import was interrupted', async () => {
  let isBroken = true;
  readPage.mockImplementation(async ({ args = {} }) => {
    if (!args.next) return page(['9'], 'older');
    return page(['8'], undefined, isBroken);
  });
  const store = await start();
  await pass(0);
  store.dispatch(
    addProcessedOrderIdsForStoreConnection({ storeConnectionId: '7', orderIds: ['9'] }),
  );
  // The newest page has been processed by now, but the next one hasn't.
  await pass(HALF_A_DAY_MS);
  expect(readOrderIds()).toEqual(['9']);
  isBroken = false;
  await pass(HALF_A_DAY_MS);
  expect(readOrderIds()).toContain('8');
});

test('a page without new orders is followed by the next page', async () => {
  readPage
    .mockResolvedValueOnce({
      ...page([], 'online'),
      differentTypePaginationArgs: { next: 'online' },
    })
    .mockResolvedValueOnce(page(['9']));
  await start();
  await pass(0);
  expect(readOrderIds()).toEqual(['9']);
});

test('scheduled imports run one after the other, but one that the user starts runs at once', async () => {
  readPage.mockImplementation(() => new Promise(() => {}));
  const store = await start();
  await pass(0);
  const request = { store: { id: '1', name: 'Walmart' } };
  store.dispatch(
    sendStoreWebviewInvoicesToServer({ ...request, storeConnectionId: '8', isScheduledTask: true }),
  );
  store.dispatch(sendStoreWebviewInvoicesToServer({ ...request, storeConnectionId: '9' }));
  await pass(0);
  expect(getStoreConnectionsState(store.getState()).updatingStoreConnectionsStatus).toEqual({
    7: true,
    9: true,
  });

  const event = { store_connection_id: '9', credentials_status: 'Verified' };
  store.dispatch({ type: WEBSOCKET_EVENT_STORE_CONNECTION, payload: event });
  expect(getStoreConnectionsState(store.getState()).updatingStoreConnectionsStatus).toEqual({
    7: true,
    9: false,
  });
});

test.each([
  ['the user has asked for tells them', undefined, 1],
  ['is scheduled disturbs nobody', true as const, 0],
])('without a connection, an import that %s', async (_, isScheduledTask, toasts) => {
  const tell = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const store = await start('Verified');
  await pass(0);
  readPage.mockResolvedValue(undefined);
  setOutcome.mockRejectedValueOnce(OFFLINE);
  const request = { store: { id: '1', name: 'Walmart' }, storeConnectionId: '7' };
  store.dispatch(sendStoreWebviewInvoicesToServer({ ...request, isScheduledTask }));
  await pass(0);
  expect(tell).toHaveBeenCalledTimes(toasts);
});

test.each([
  ['Invalid', 'refuses them', 401, ['Invalid']],
  ['Exception', 'refuses them for another reason', 403, []],
  ['Invalid', 'accepts them again', 200, ['Verified']],
  ['Exception', 'accepts them again', 200, ['Verified']],
])(
  '%s: of cookies that look like a session, a retailer that %s has the last word',
  async (before, _, statusCode, told) => {
    readPage.mockResolvedValue({ ...page([], undefined, statusCode !== 200), statusCode });
    await start(before);
    await pass(0);
    expect(setStatus.mock.calls.map(([change]) => change.credentialsStatus)).toEqual(told);
  },
);

test('an older import that fails after a new one has worked changes nothing', async () => {
  const { promise: older, resolve: fail } = Promise.withResolvers<InvoiceIdsPage>();
  readPage.mockReturnValueOnce(older).mockResolvedValue(page([]));
  const store = await start();
  await pass(0);
  const connection = { storeConnectionId: '7' };
  store.dispatch(setUpdatingStoreConnectionStatus({ ...connection, loading: false }));
  store.dispatch(
    sendStoreWebviewInvoicesToServer({ store: { id: '1', name: 'Walmart' }, ...connection }),
  );
  await pass(0);
  fail(page([], undefined, true));
  await pass(0);
  expect(setOutcome.mock.calls.map(([{ scrapeStatus }]) => scrapeStatus)).toEqual(['Done']);
});

test('a connection that was never imported doesn’t wait for the next check', async () => {
  await saveLastUserInvoicesChecked(new Date().toISOString());
  readPage.mockResolvedValue(page([]));
  await start('Verified', undefined, 'Done');
  await pass(0);
  expect(readPage).not.toHaveBeenCalled();
  await start();
  await pass(0);
  expect(readPage).toHaveBeenCalled();
});

test('an import ends when its store is unlinked', async () => {
  const toast = jest.spyOn(ToastService, 'showToast');
  readPage.mockResolvedValue(page(['9', '8', '7'], 'older'));
  readOrder.mockImplementation(async () => {
    answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: { edges: [] } });
    await refreshStoreConnectionsCache();
    return { ...exchange, ...page([]) };
  });
  await start();
  await pass(HALF_A_DAY_MS);
  expect(readOrderIds()).toEqual(['9']);
  expect(readPage).toHaveBeenCalledTimes(1);
  for (const told of [upload, setOutcome, toast]) expect(told).not.toHaveBeenCalled();
});

test('the orders of another member aren’t imported on this device', async () => {
  await start('Verified', 'somebody else');
  await pass(0);
  expect(isSignedIn).not.toHaveBeenCalled();
});

test('the next user of the device doesn’t get the former user’s session at the retailer', async () => {
  const site = new WalmartProvider({ id: '1', name: 'Walmart' }).getDomain();
  const cookies = { type: { name: 'type', value: 'REGISTERED' } };
  await saveCookies(cookies, site);
  await start();
  await pass(0);
  expect(await getCookies(site)).toEqual(cookies);

  await saveRetailerSessionsUser('somebody else');
  await start();
  await pass(0);
  expect(await getCookies(site)).toBeNull();
});

test('after signing out, nothing is read or sent for the former user', async () => {
  readPage.mockResolvedValue(page(['9'], 'older'));
  const store = await start();
  readOrder.mockImplementation(async () => {
    store.dispatch({ type: LOGOUT });
    return { ...exchange, ...page([]) };
  });
  await pass(10_000);
  expect(readOrder).toHaveBeenCalledTimes(1);
  expect(upload).not.toHaveBeenCalled();
});
