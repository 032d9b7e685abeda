import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { answerTo } from '../core/data/testing';
import { appStore } from '../core/store/appStore';
import type { GeneralChannelListener } from '../core/websocket/listenToGeneralChannel';
import * as channel from '../core/websocket/listenToGeneralChannel';
import { PURCHASES_FOR_LAST_STORE_CONNECTION_INVOICE } from '../products/catalog/productPurchasesCatalog';
import { STORE_CONNECTIONS_QUERY } from '../retailers/catalog/storeConnectionsCatalog';
import { refreshStoreConnectionsCache } from '../retailers/connectionUpdates';
import { SEND_STORE_WEBVIEW_INVOICES_TO_SERVER } from '../retailers/storeConnectionActions';
import { useOrdersToReview } from './useOrdersToReview';

function Screen(connection: Parameters<typeof useOrdersToReview>[0]) {
  const { waitingForOrdersToReview, purchaseIdsToReview } = useOrdersToReview(connection);
  return <Text>{waitingForOrdersToReview ? 'waiting' : JSON.stringify(purchaseIdsToReview)}</Text>;
}

let say: GeneralChannelListener | undefined;
const stopListening = jest.fn();
const dispatch = jest.spyOn(appStore, 'dispatch');
const readLastInvoice = answerTo(PURCHASES_FOR_LAST_STORE_CONNECTION_INVOICE);

const lastInvoice = (...ids: string[]) => ({
  purchasesForLastStoreConnectionInvoice: { edges: ids.map(id => ({ node: { id } })) },
});
const processed = (processed_order_ids: string[], purchase_ids: string[], connectionId = '1') =>
  act(async () =>
    say?.({
      payload_type: 'store_orders_processed',
      store_connection_id: connectionId,
      processed_order_ids,
      still_pending: false,
      purchase_ids,
    }),
  );
const open = (orderIdsFromWebView?: string[], nativeWebviewConnectEnabled = true) =>
  render(
    <Screen
      orderIdsFromWebView={orderIdsFromWebView}
      store={{ id: '1', name: 'Target', nativeWebviewConnectEnabled }}
      storeConnectionId="1"
    />,
  );

beforeEach(() => {
  jest.useFakeTimers();
  say = undefined;
  dispatch.mockReset();
  readLastInvoice.mockReset().mockResolvedValue(lastInvoice('8', '9'));
  jest.spyOn(channel, 'listenToGeneralChannel').mockImplementation(listener => {
    say = listener;
    return stopListening;
  });
});
afterEach(() => {
  jest.useRealTimers();
});

test('the screen waits for the first three orders, and each purchase counts once', async () => {
  const { unmount } = await open(['a', 'b', 'c', 'd']);
  expect(dispatch.mock.calls[0][0].type).toBe(SEND_STORE_WEBVIEW_INVOICES_TO_SERVER);
  await processed(['x'], ['1']);
  await processed(['a', 'b'], ['1', '2']);
  expect(screen.getByText('waiting')).toBeVisible();
  await processed(['c'], ['3']);
  expect(screen.getByText('["1","2","3"]')).toBeVisible();
  expect(readLastInvoice).not.toHaveBeenCalled();
  await unmount();
  expect(stopListening).toHaveBeenCalledTimes(1);
});

test('an empty first list is followed by an import, which may find orders in a second one', async () => {
  await open([]);
  expect(dispatch.mock.calls[0][0].type).toBe(SEND_STORE_WEBVIEW_INVOICES_TO_SERVER);
  expect(screen.getByText('waiting')).toBeVisible();
  await processed(['a'], ['1']);
  expect(screen.getByText('["1"]')).toBeVisible();
});

test('after a minute, the last invoice is shown instead', async () => {
  await open(['a']);
  await act(async () => jest.advanceTimersByTime(59_999));
  expect(screen.getByText('waiting')).toBeVisible();
  await act(async () => jest.advanceTimersByTime(1));
  expect(screen.getByText('["8","9"]')).toBeVisible();
});

test.each([
  ['ALL', 'null'],
  ['FOOD', 'null'],
  ['MANUAL', '["1"]'],
])('with the import setting %s, %s is to review', async (downloadPreference, review) => {
  const edges = [
    { node: { id: '1', downloadPreference } },
    { node: { id: '2', downloadPreference: 'ALL' } },
  ];
  answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: { edges } });
  readLastInvoice.mockResolvedValue(lastInvoice());
  await refreshStoreConnectionsCache();
  await open(['a']);
  await processed(['x'], ['2'], '2');
  await processed(['a'], ['1']);
  expect(screen.getByText(review)).toBeVisible();
});

test('orders that arrive while the last invoice is being loaded are shown instead', async () => {
  let answer = () => {};
  readLastInvoice.mockReturnValue(
    new Promise(resolve => {
      answer = () => resolve(lastInvoice('8'));
    }),
  );
  await open(['a']);
  await act(async () => jest.advanceTimersByTime(60_000));
  await processed(['a'], ['1']);
  await act(async () => answer());
  expect(screen.getByText('["1"]')).toBeVisible();
});

test.each([
  ['no orders were seen', undefined, true, '["8","9"]'],
  ['the back end imports them itself', ['a'], false, 'null'],
])('nothing is uploaded when %s', async (_, orderIds, isConnectedHere, review) => {
  await open(orderIds, isConnectedHere);
  expect(screen.getByText(review)).toBeVisible();
  expect(dispatch).not.toHaveBeenCalled();
  expect(say).toBeUndefined();
});
