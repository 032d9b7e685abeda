import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../components/testing';
import { answerTo, OFFLINE } from '../core/data/testing';
import { ONBOARDING_MUTATION } from '../core/onboarding/onboardingProgress';
import { getUserStoreCredentials } from '../core/storage/records';
import { ToastService } from '../core/toast/toastService';
import { knowRosa, rosa } from '../core/user/testing';
import { USER_QUERY } from '../core/user/userCatalog';
import {
  CONNECT_STORE_MUTATION,
  STORE_CONNECTIONS_QUERY,
  UPDATE_STORE_CONNECTION_MUTATION,
} from '../retailers/catalog/storeConnectionsCatalog';
import { SAVE_STORE_LOCATION_MUTATION } from './catalog/storesCatalog';
import ConnectStoreContainer from './screens/ConnectStoreContainer';

const replace = jest.fn();
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
const connect = answerTo(CONNECT_STORE_MUTATION, {});
const update = answerTo(UPDATE_STORE_CONNECTION_MUTATION, {});
const chooseBranch = answerTo(SAVE_STORE_LOCATION_MUTATION, {});
answerTo(ONBOARDING_MUTATION, {});
answerTo(STORE_CONNECTIONS_QUERY, {});
answerTo(USER_QUERY, { me: rosa });

async function sendLogin(params: object = {}) {
  knowRosa();
  const store = { id: '2', name: 'Kroger', locationsAvailable: true };
  const props = {
    navigation: { replace, navigate: jest.fn() },
    route: { params: { store, ...params } },
  };
  await renderWithStore(
    <ConnectStoreContainer
      {...(props as unknown as ComponentProps<typeof ConnectStoreContainer>)}
    />,
  );
  await fireEvent.changeText(screen.getByLabelText('Email'), 'rosa@shop.example');
  await fireEvent.changeText(screen.getByLabelText('Password'), 'secret!');
  await fireEvent.press(screen.getByText('Link Account'));
}

beforeEach(() => jest.clearAllMocks());

test('a refused sign-in shows a message, and the next attempt changes the same connection', async () => {
  connect.mockResolvedValueOnce({
    connectStoreMutation: { message: 'Invalid credentials.', storeConnection: { id: '7' } },
  });
  update.mockResolvedValueOnce({
    updateStoreConnection: { message: 'Connection to store updated successfully' },
  });
  await sendLogin();
  await waitFor(() => expect(toast.mock.calls[0][0]).toMatch('The login you entered did not work'));
  expect(screen.getByLabelText('Password')).toHaveDisplayValue('');
  expect(await getUserStoreCredentials('1', '2')).toBeNull();

  await fireEvent.changeText(screen.getByLabelText('Password'), 'better!');
  await fireEvent.press(await screen.findByText('Link Account'));
  await waitFor(() => expect(replace).toHaveBeenCalledTimes(1));
  expect(replace.mock.calls[0]).toEqual([
    'StoreLocationListContainer',
    expect.objectContaining({ storeConnectionId: '7' }),
  ]);
  expect(await getUserStoreCredentials('1', '2')).toEqual({
    email: 'rosa@shop.example',
    password: 'better!',
  });
});

test('whoever sends a cart isn’t asked for its branch again', async () => {
  connect.mockResolvedValueOnce({
    connectStoreMutation: {
      message: 'Connection created',
      storeConnection: { id: '7' },
    },
  });
  await sendLogin({ cartTransfer: true, storeLocation: { id: '31' } });
  await waitFor(() => expect(replace.mock.lastCall?.[0]).toBe('ConnectingStoreContainer'));
  expect(chooseBranch.mock.lastCall?.[0]).toEqual({
    storeConnectionId: '7',
    storeLocationId: '31',
  });
});

test('without a connection the typed password is kept', async () => {
  connect.mockRejectedValueOnce(OFFLINE);
  await sendLogin();
  await waitFor(() => expect(networkToast).toHaveBeenCalledTimes(1));
  expect(screen.getByLabelText('Password')).toHaveDisplayValue('secret!');
});
