import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactElement } from 'react';
import { CARTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { isReachable, renderWithStore, screenWith } from '../../components/testing';
import { LOGIN } from '../../core/actions/actionTypes';
import { change } from '../../core/data/change';
import { client } from '../../core/data/client';
import { rootChanges, sendChangesNow } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { LOCATION_QUERY } from '../../core/location/locationCatalog';
import { NavigationService } from '../../core/navigation/navigationService';
import * as sheets from '../../core/sheets';
import { getUserStoreCredentials, saveUserStoreCredentials } from '../../core/storage/records';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosa } from '../../core/user/testing';
import {
  DELETE_STORE_CONNECTION_MUTATION,
  REMOVE_ALL_PURCHASES_MUTATION,
  STORE_CONNECTIONS_QUERY,
} from '../../retailers/catalog/storeConnectionsCatalog';
import { knownConnections } from '../../retailers/connectionStatus';
import { refreshStoreConnectionsCache } from '../../retailers/connectionUpdates';
import { ALL_STORES_QUERY } from '../catalog/storesCatalog';
import { DELETED_CONNECTION } from '../changeStoreSettings';
import type { DeleteStoreConnectionModal } from '../components/DeleteStoreConnectionModal';
import RemoveStorePurchasesContainer from './RemoveStorePurchasesContainer';
import SearchStoreContainer from './SearchStoreContainer';
import StoreDetailsContainer from './StoreDetailsContainer';
import StoreSettingsContainer from './StoreSettingsContainer';

const connected = { edges: [{ node: { id: '7', store: { id: '1', name: 'Walmart' } } }] };
const connections = answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: connected });
const erase = answerTo(DELETE_STORE_CONNECTION_MUTATION, {
  deleteStoreConnection: { message: 'Connection deleted' },
});
answerTo(CARTS_QUERY);
answerTo(LOCATION_QUERY);
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

beforeEach(async () => {
  jest.clearAllMocks();
  await client.clearStore();
});

type Question = ComponentProps<typeof DeleteStoreConnectionModal>;

const route = { route: { params: { storeConnectionId: '7' } } };
const open = () => renderWithStore(screenWith(StoreSettingsContainer, route));

const shownStores = () => knownConnections()?.map(({ node }) => node.store.name);

test.each([
  ['all devices', false, [], undefined],
  ['this device only', true, ['Walmart'], expect.any(String)],
])(
  'deleting a connection for %s shows at once and survives a lost connection',
  async (_, isOnlyHere, left, deviceUuid) => {
    startFlow(rootChanges).dispatch({ type: LOGIN });
    erase.mockRejectedValueOnce(OFFLINE);
    const goBack = jest.spyOn(NavigationService, 'goBack').mockReset();
    const openSheet = jest.spyOn(sheets, 'openSheet').mockReturnValue(undefined as never);
    await open();
    await fireEvent.press(await screen.findByText('Delete store connection'));
    const [question] = openSheet.mock.lastCall as [ReactElement<Question>];
    await act(async () => question.props.onContinue(isOnlyHere));
    expect(goBack).toHaveBeenCalledTimes(2);
    expect(shownStores()).toEqual(left);
    expect(toast).not.toHaveBeenCalled();
    await act(sendChangesNow);
    expect(erase.mock.lastCall?.[0]).toEqual({
      id: '7',
      connectionId: expect.anything(),
      deviceUuid,
    });
    expect(toast).toHaveBeenCalledWith('Store connection was deleted');
  },
);

test('a refused deletion brings the connection back, with the reason', async () => {
  erase.mockResolvedValueOnce({ deleteStoreConnection: { message: 'Used since' } });
  await open();
  await screen.findByText('Delete store connection');
  const store = { id: '1', name: 'Walmart' };
  const deletion = change(DELETED_CONNECTION, { id: '7', store, isOnlyHere: false });
  expect(shownStores()).toEqual([]);
  await act(() => deletion);
  expect(shownStores()).toEqual(['Walmart']);
  expect(told).toHaveBeenCalledWith('Used since');
});

test.each([
  ['a housemate’s', '99', true],
  ['one’s own', rosa.id, false],
])('deleting %s connection ends only its own session at the store', async (_, ownerId, isKept) => {
  knowRosa();
  const store = { id: '1', name: 'Walmart' };
  const edges = [
    { node: { id: '7', store, user: { id: ownerId } } },
    { node: { id: '8', store, user: { id: ownerId === rosa.id ? '99' : rosa.id } } },
  ];
  connections.mockResolvedValue({ usersStoreConnections: { edges } });
  await refreshStoreConnectionsCache();
  await saveUserStoreCredentials(rosa.id, store.id, 'rosa@shop.example', 'secret!');
  await act(() => change(DELETED_CONNECTION, { id: '7', store, isOnlyHere: false }));
  expect((await getUserStoreCredentials(rosa.id, store.id)) !== null).toBe(isKept);
});

test.each([
  ['has none', [], 1],
  ['has one', [{ id: '8', user: { id: rosa.id } }], 0],
])(
  'beside a housemate’s account, who %s is offered to connect their own: %#',
  async (_, own, offers) => {
    knowRosa();
    const store = { id: '1', name: 'Walmart' };
    const edges = [{ id: '7', user: { id: '99' } }, ...own].map(node => ({
      node: { ...node, store },
    }));
    connections.mockResolvedValue({ usersStoreConnections: { edges } });
    await refreshStoreConnectionsCache();
    await open();
    await screen.findByText('Delete store connection');
    expect(screen.queryAllByText('Connect your own account')).toHaveLength(offers);
  },
);

test('a housemate’s connection shows whether it works for them, and offers no action', async () => {
  knowRosa();
  const node = {
    ...connected.edges[0].node,
    user: { id: '99' },
    nativeWebviewConnected: true,
    credentialsStatus: 'Verified',
    credentialsStatusForCurrentDevice: 'Not Connected',
    lastScrapeAt: new Date().toISOString(),
  };
  connections.mockResolvedValue({ usersStoreConnections: { edges: [{ node }] } });
  await refreshStoreConnectionsCache();
  await renderWithStore(screenWith(StoreDetailsContainer, route));
  expect(await screen.findByText('Connected')).toBeVisible();
  expect(screen.getByText(/^Last checked/)).toBeVisible();
  expect(screen.queryByText('Update')).toBeNull();

  const replace = jest.fn();
  await renderWithStore(screenWith(StoreSettingsContainer, { ...route, navigation: { replace } }));
  expect(replace).toHaveBeenCalledWith('StoreDetailsContainer', { storeConnectionId: '7' });
});

test.each([
  ['waits for it sees the stores', true, [['StoreListContainer']]],
  ['has gone elsewhere stays there', false, []],
])('after the purchases were removed, who %s', async (_, isHere, opened) => {
  answerTo(REMOVE_ALL_PURCHASES_MUTATION, { removeAllPurchasesMutation: { success: true } });
  const navigation = { navigate: jest.fn(), isFocused: () => isHere };
  const storeConnection = { connectionId: 7, storeName: 'Walmart' };
  await renderWithStore(
    screenWith(RemoveStorePurchasesContainer, {
      navigation,
      route: { params: { storeConnection } },
    }),
  );
  await fireEvent.press(screen.getByText('Yes, remove'));
  expect(toast).toHaveBeenCalledWith(
    'All the purchases from Walmart were removed from your pantry.',
  );
  expect(navigation.navigate.mock.calls).toEqual(opened);
});

test('screen readers reach the switch that shares a connection', async () => {
  knowRosa();
  const own = { node: { ...connected.edges[0].node, user: { id: rosa.id } } };
  connections.mockResolvedValue({ usersStoreConnections: { edges: [own] } });
  await open();
  expect(isReachable(await screen.findByRole('switch', { name: /^Share/ }))).toBe(true);
});

test('whoever looks at a connection that another member deletes is told', async () => {
  connections.mockResolvedValue({ usersStoreConnections: connected });
  await open();
  const none = { usersStoreConnections: { edges: [] } };
  connections.mockResolvedValue(none).mockResolvedValueOnce(none).mockRejectedValueOnce(OFFLINE);
  await act(refreshStoreConnectionsCache);
  await fireEvent.press(await screen.findByText('Try again'));
  expect(await screen.findByText('This store isn’t connected any more.')).toBeVisible();
});

test('the search only lists the stores when it knows which are connected', async () => {
  knowRosa();
  const { promise, resolve } = Promise.withResolvers<void>();
  const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  answerTo(ALL_STORES_QUERY, { allStores: { edges: [{ node: { id: '1', name: 'Walmart' } }] } });
  connections.mockImplementationOnce(async () => {
    await promise;
    return { usersStoreConnections: connected };
  });
  await renderWithStore(<SearchStoreContainer />);
  await act(settled);
  expect(screen.queryByText('Walmart')).toBeNull();
  await act(async () => resolve());
  await fireEvent.press(await screen.findByText('Walmart'));
  expect(navigate).toHaveBeenCalledWith('StoreSettingsContainer', { storeConnectionId: '7' });
});
