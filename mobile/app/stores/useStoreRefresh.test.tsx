import { act } from '@testing-library/react-native';
import { pass, renderWithStore } from '../components/testing';
import { answerTo } from '../core/data/testing';
import { STORE_CONNECTIONS_QUERY } from '../retailers/catalog/storeConnectionsCatalog';
import { CHECK_FOR_NEW_PURCHASES_MUTATION } from './catalog/storesCatalog';
import { useStoreRefresh } from './useStoreRefresh';

const NOW = Date.parse('2026-03-10T12:00:00Z');
const hoursAgo = (hours: number) => new Date(NOW - hours * 3_600_000).toISOString();

const connections = answerTo(STORE_CONNECTIONS_QUERY);
const check = answerTo(CHECK_FOR_NEW_PURCHASES_MUTATION, { checkForNewPurchasesMutation: {} });

const connection = (userLastCheckedAt: string | null, status = 'Verified') => ({
  node: {
    id: `${userLastCheckedAt}`,
    credentialsStatus: status,
    userLastCheckedAt,
  },
});

let refresh: ReturnType<typeof useStoreRefresh>;
function Sheet() {
  refresh = useStoreRefresh();
  return null;
}

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

test.each([
  ['no store', [], false],
  ['a store that was never checked', [connection(hoursAgo(1)), connection(null)], true],
  ['an old check', [connection(hoursAgo(1)), connection(hoursAgo(13))], true],
  ['a check in the last twelve hours', [connection(hoursAgo(1))], false],
  ['no working connection', [connection(hoursAgo(1), 'Invalid')], true],
])('with %s, the user may look for new purchases or not', async (_, edges, isAllowed) => {
  connections.mockResolvedValue({ usersStoreConnections: { edges } });
  await renderWithStore(<Sheet />);
  await pass(100);
  expect(refresh.canRefreshStores).toBe(isAllowed);
});

test('who has asked for new purchases waits twelve hours', async () => {
  connections.mockResolvedValue({ usersStoreConnections: { edges: [connection(hoursAgo(13))] } });
  await renderWithStore(<Sheet />);
  await pass(100);
  await act(() => refresh.onCheckForNewPurchases());
  expect(check).toHaveBeenCalledTimes(1);
  expect(refresh.canRefreshStores).toBe(false);
  expect(refresh.getNumHoursTilCanRefresh()).toBe(12);
});
