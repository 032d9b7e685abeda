import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactElement } from 'react';
import { CARTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { LOCATION_QUERY } from '../../core/location/locationCatalog';
import { NavigationService } from '../../core/navigation/navigationService';
import * as navigationState from '../../core/navigation/navigationState';
import * as sheets from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import {
  DELETE_STORE_CONNECTION_MUTATION,
  STORE_CONNECTIONS_QUERY,
} from '../../retailers/catalog/storeConnectionsCatalog';
import { refreshStoreConnectionsCache } from '../../retailers/connectionUpdates';
import type { DeleteStoreConnectionModal } from '../components/DeleteStoreConnectionModal';
import StoreDetailsContainer from './StoreDetailsContainer';
import StoreSettingsContainer from './StoreSettingsContainer';

const connected = { edges: [{ node: { id: '7', store: { id: '1', name: 'Walmart' } } }] };
const connections = answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: connected });
answerTo(DELETE_STORE_CONNECTION_MUTATION, {
  deleteStoreConnection: { message: 'Connection deleted' },
});
answerTo(CARTS_QUERY);
answerTo(LOCATION_QUERY);
jest.spyOn(ToastService, 'showToast').mockReturnValue();

type Question = ComponentProps<typeof DeleteStoreConnectionModal>;

const route = { route: { params: { storeConnectionId: '7' } } };
const open = () => renderWithStore(screenWith(StoreSettingsContainer, route));

test.each([
  ['are closed with the screen below', true, 2],
  ['stay away from other screens when the answer comes late', false, 0],
])('the settings of a deleted connection %s', async (_, isOpen, closed) => {
  jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(isOpen);
  const goBack = jest.spyOn(NavigationService, 'goBack').mockReset();
  const openSheet = jest.spyOn(sheets, 'openSheet').mockReturnValue(undefined as never);
  await open();
  await fireEvent.press(await screen.findByText('Delete store connection'));
  const [question] = openSheet.mock.lastCall as [ReactElement<Question>];
  await act(async () => question.props.onContinue({}));
  expect(goBack).toHaveBeenCalledTimes(closed);
});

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
});

test('whoever looks at a connection that another member deletes is told', async () => {
  await open();
  const none = { usersStoreConnections: { edges: [] } };
  connections.mockResolvedValue(none).mockResolvedValueOnce(none).mockRejectedValueOnce(OFFLINE);
  await act(refreshStoreConnectionsCache);
  await fireEvent.press(await screen.findByText('Try again'));
  expect(await screen.findByText('This store isn’t connected any more.')).toBeVisible();
});
