import { LOGIN } from '../../core/actions/actionTypes';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import {
  getLastUserInvoicesCheckedBackground,
  saveLastUserInvoicesCheckedBackground,
} from '../../core/storage/records';
import { statePersistor } from '../../core/store/appStore';
import { settled, startFlow } from '../../core/store/testing';
import { knowRosa, rosa } from '../../core/user/testing';
import * as channel from '../../core/websocket/channel';
import { backgroundRefresh } from '../../platform/services/backgroundRefresh';
import {
  EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY,
  PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION,
  SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION,
} from '../catalog/orderImportCatalog';
import { STORE_CONNECTIONS_QUERY } from '../catalog/storeConnectionsCatalog';
import type { InvoiceDetailResponse, InvoiceIdsPage } from '../providers/exchange';
import { TargetProvider } from '../providers/TargetProvider';
import { addProcessedOrderIdsForStoreConnection } from '../storeConnectionsState';
import { checkOrdersInBackground, rootBackgroundTasks } from './backgroundTasks';

const provider = TargetProvider.prototype;
jest.spyOn(provider, 'isUserLoggedInCookies').mockResolvedValue(true);
const readPage = jest.spyOn(provider, 'pullStoreInvoiceIds');
const readOrder = jest
  .spyOn(provider, 'pullStoreInvoice')
  .mockResolvedValue({ rawTextResponse: '' } as InvoiceDetailResponse);
jest.spyOn(channel, 'getChannelAddress').mockRejectedValue(new Error('no channel'));
jest.spyOn(backgroundRefresh, 'schedule').mockResolvedValue();
jest.spyOn(backgroundRefresh, 'isDenied').mockResolvedValue(false);

answerTo(EAGER_STORE_CONNECTION_SCRAPE_AT_QUERY);
answerTo(PROCESS_AND_SAVE_WEB_VIEW_INVOICE_RESPONSES_MUTATION);
const setOutcome = answerTo(SET_STORE_CONNECTION_SCRAPE_STATUS_MUTATION);

const ONLINE = { type: 'ONLINE' };
const page = (orderIds: string[], other: typeof ONLINE | null) =>
  ({ orderIds, differentTypePaginationArgs: other }) as unknown as InvoiceIdsPage;

async function runAt(hour: number) {
  jest.spyOn(Date.prototype, 'getHours').mockReturnValue(hour);
  await client.clearStore();
  knowRosa();
  const store = { id: '3', name: 'Target', nativeWebviewImportEnabled: true };
  const connection = { id: '7', store, user: { id: rosa.id }, nativeWebviewConnected: true };
  answerTo(STORE_CONNECTIONS_QUERY, {
    usersStoreConnections: {
      edges: [{ node: { ...connection, credentialsStatusForCurrentDevice: 'Verified' } }],
    },
  });
  await client.query({ query: STORE_CONNECTIONS_QUERY });
  const state = startFlow(rootBackgroundTasks);
  state.dispatch({ type: LOGIN });
  // The system may have started the application just now, so the progress isn't restored yet.
  jest.spyOn(statePersistor, 'whenRestored').mockImplementation(async () => {
    state.dispatch(
      addProcessedOrderIdsForStoreConnection({ storeConnectionId: '7', orderIds: ['8'] }),
    );
  });
  await settled();
  await checkOrdersInBackground();
}

beforeEach(async () => {
  readOrder.mockClear();
  readPage.mockReset();
  await saveLastUserInvoicesCheckedBackground(new Date(0).toISOString());
});

test('in the background, only the newest orders of each list are read', async () => {
  readPage
    .mockResolvedValueOnce(page(['9', '8', '7', '6'], ONLINE))
    .mockResolvedValueOnce(page(['5'], null));
  await runAt(6);
  expect(readOrder.mock.calls.map(([{ args }]) => args.orderId)).toEqual(['9', '7', '5']);
  expect(readPage.mock.lastCall?.[0].args).toEqual(ONLINE);
  expect(setOutcome.mock.lastCall?.[0].scrapeStatus).toBe('Done');

  // Within half an hour, the orders aren't checked again.
  await checkOrdersInBackground();
  expect(readPage).toHaveBeenCalledTimes(2);
});

test('in January, the newest orders are those of the year before', async () => {
  const December = { year: 2026, startIndex: 0 };
  readPage
    .mockResolvedValueOnce({
      ...page(['9'], null),
      hasNextOrdersPage: true,
      nextPageArgs: December,
    })
    .mockResolvedValueOnce(page(['7', '6'], null));
  await runAt(6);
  expect(readPage.mock.lastCall?.[0].args).toEqual(December);
  expect(readOrder.mock.calls.map(([{ args }]) => args.orderId)).toEqual(['9', '7', '6']);
});

test('orders are still read after the phone’s clock has been wrong for a while', async () => {
  await saveLastUserInvoicesCheckedBackground('2099-01-01T00:00:00Z');
  await runAt(6);
  expect(readPage).toHaveBeenCalled();
});

test('no orders are read at night', async () => {
  await runAt(5);
  expect(readPage).not.toHaveBeenCalled();
  expect(await getLastUserInvoicesCheckedBackground()).toBe(new Date(0).toISOString());
});

test.each([
  ['a list that can’t be read', undefined],
  [
    'a session that can’t be renewed',
    { ...page([], null), error: true, statusCode: 401, rawTextResponse: 'Token is expired' },
  ],
])('%s in the background doesn’t make the connection look broken', async (_, answer) => {
  setOutcome.mockClear();
  readPage.mockResolvedValue(answer);
  await runAt(6);
  expect(readPage).toHaveBeenCalled();
  expect(setOutcome).not.toHaveBeenCalled();
});
