import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import {
  getCookies,
  getUserStoreCredentials,
  saveCookies,
  saveUserStoreCredentials,
} from '../../core/storage/records';
import { ToastService } from '../../core/toast/toastService';
import { rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import * as alerts from '../../platform/controls/alert';
import type { WebPageProps } from '../../platform/controls/WebPage.types';
import {
  CREATE_STORE_CONNECTION_MUTATION,
  STORE_CONNECTIONS_QUERY,
} from '../../retailers/catalog/storeConnectionsCatalog';
import { CostcoProvider } from '../../retailers/providers/CostcoProvider';
import type { InvoiceIdsPage } from '../../retailers/providers/exchange';
import { WalmartProvider } from '../../retailers/providers/WalmartProvider';
import StoreLoginWebViewContainer from './StoreLoginWebViewContainer';

const mockOpened = jest.fn();
let mockPage: WebPageProps;
jest.mock('../../platform/controls/WebPage', () => {
  const { useEffect } = jest.requireActual('react');
  return {
    WebPage: (props: WebPageProps) => {
      mockPage = props;
      useEffect(() => mockOpened(props.source.uri), [props.source.uri]);
      return null;
    },
  };
});

const provider = WalmartProvider.prototype;
const isSignedIn = jest.spyOn(provider, 'isUserLoggedInCookies');
const readOrders = jest.spyOn(provider, 'pullStoreInvoiceIds');
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const connect = answerTo(CREATE_STORE_CONNECTION_MUTATION, {
  createStoreConnectionMutation: { storeConnection: { id: '7' } },
});
answerTo(ONBOARDING_MUTATION, {});
answerTo(STORE_CONNECTIONS_QUERY, {});
answerTo(USER_QUERY, { me: rosa });

const LOGIN_PAGE = 'https://shop.example/login';
const replace = jest.fn();

async function open(name = 'Walmart', options = {}) {
  const store = { id: '1', name, loginUrl: LOGIN_PAGE, locationsAvailable: false };
  const props = { navigation: { replace }, route: { params: { store, ...options } } };
  await renderWithStore(
    <StoreLoginWebViewContainer
      {...(props as unknown as ComponentProps<typeof StoreLoginWebViewContainer>)}
    />,
  );
}
const load = () => act(async () => mockPage.onLoadStart?.({ nativeEvent: { url: LOGIN_PAGE } }));

beforeEach(() => {
  jest.clearAllMocks();
  isSignedIn.mockReset().mockResolvedValue(true);
  readOrders.mockReset().mockResolvedValue({ orderIds: ['9'] } as InvoiceIdsPage);
});

test('a user who signs in on the retailer’s page is connected once, with the first orders', async () => {
  isSignedIn.mockResolvedValueOnce(false);
  await open();
  await load();
  expect(connect).not.toHaveBeenCalled();
  await load();
  await load();
  expect(connect).toHaveBeenCalledTimes(1);
  expect(replace.mock.calls).toEqual([
    [
      'ConnectingStoreContainer',
      expect.objectContaining({ storeConnectionId: '7', orderIdsFromWebView: ['9'] }),
    ],
  ]);
});

test.each([
  ['can’t be read yet', true, 'Could not read your Walmart orders yet. We’ll keep trying.', 1, 1],
  ['need a new sign-in', false, 'Walmart has signed you out. Please, sign in again.', 2, 0],
])('the user is told that the orders %s', async (_, isSignedInStill, message, openings, goesOn) => {
  readOrders.mockImplementation(async () => {
    isSignedIn.mockResolvedValue(isSignedInStill);
    return undefined;
  });
  await open();
  await load();
  await waitFor(() => expect(toast.mock.calls).toEqual([[message]]));
  expect(mockOpened).toHaveBeenCalledTimes(openings);
  expect(replace).toHaveBeenCalledTimes(goesOn);
});

test('whoever was signed out signs in anew, without the cookies that remain', async () => {
  const refused = { statusCode: 401, error: true, orderIds: [] as string[] } as InvoiceIdsPage;
  readOrders.mockResolvedValueOnce(refused);
  const site = new WalmartProvider({ id: '1', name: 'Walmart' }).getDomain();
  await saveCookies({ type: { name: 'type', value: 'REGISTERED' } }, site);
  await open();
  await load();
  await waitFor(() => expect(mockOpened).toHaveBeenCalledTimes(2));
  expect(await getCookies(site)).toBeNull();
  await load();
  await waitFor(() => expect(replace).toHaveBeenCalledTimes(1));
});

test('who updates a sign-in hears that “Done” comes after it', async () => {
  jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
  isSignedIn.mockResolvedValue(false);
  await open('Walmart', { updatingCredentials: true });
  await fireEvent.press(await screen.findByText('Done'));
  await waitFor(() => expect(toast.mock.calls).toEqual([['Please, sign in to Walmart first.']]));
});

test('at Costco, “Done” waits for what the page tells of the new sign-in', async () => {
  jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
  // The application still has the tokens of the former account.
  jest.spyOn(CostcoProvider.prototype, 'isUserLoggedInCookies').mockResolvedValue(true);
  jest.spyOn(CostcoProvider.prototype, 'customJsLoginDataReceived').mockResolvedValue(true);
  await open('Costco', { updatingCredentials: true });
  let scriptInPage: string | undefined;
  const reload = () => {
    scriptInPage = mockPage.injectedScript;
  };
  mockPage.ref?.({ reload, goBack: reload, goForward: reload });
  await fireEvent.press(await screen.findByText('Done'));
  expect(connect).not.toHaveBeenCalled();
  expect(scriptInPage).toContain('RefreshToken');
  const message = { nativeEvent: { origin: 'https://www.costco.com', data: '[]' } };
  await act(async () => mockPage.onMessage?.(message));
  expect(connect).toHaveBeenCalledTimes(1);
});

test('the hint for the sign-in comes before the user types, also if the retailer is slow', async () => {
  const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
  jest.spyOn(provider, 'getAlertInitialConnect').mockReturnValueOnce('Press the icon');
  isSignedIn.mockReturnValue(new Promise(() => {}));
  await open();
  await waitFor(() => expect(alert).toHaveBeenCalledWith('', 'Press the icon'));
});

test('whoever has signed in while the connection was lost can try again', async () => {
  connect.mockRejectedValueOnce(OFFLINE);
  await open();
  await load();
  await fireEvent.press(await screen.findByText('Done'));
  await waitFor(() => expect(replace).toHaveBeenCalledTimes(1));
});

test('only messages from the retailer’s own page count as a sign-in', async () => {
  jest.spyOn(provider, 'getDomain').mockReturnValue('https://shop.example');
  jest.spyOn(provider, 'hasCustomJsLoginTrigger').mockReturnValue(true);
  jest.spyOn(provider, 'customJsLoginDataReceived').mockResolvedValue(true);
  await open();
  const post = (origin: string) =>
    act(async () => mockPage.onMessage?.({ nativeEvent: { origin, data: '{}' } }));
  await post('https://stranger.example');
  expect(connect).not.toHaveBeenCalled();
  await post('https://shop.example');
  expect(connect).toHaveBeenCalledTimes(1);
});

test.each([
  ['Remember on this phone', { email: 'rosa@shop.example', password: 'new' }],
  ['No, I’ll sign in again myself', null],
])('before the page opens, the user answers “%s”', async (answer, remembered) => {
  await saveUserStoreCredentials(rosa.id, '1', 'rosa@shop.example', 'old');
  await open('Kroger');
  expect(mockOpened).not.toHaveBeenCalled();
  await fireEvent.press(await screen.findByText(answer));
  expect(mockOpened).toHaveBeenCalledTimes(1);
  expect(!!mockPage.injectedScript?.includes('password')).toBe(!!remembered);
  const typed = {
    __internal: true,
    type: 'CREDENTIALS',
    email: 'rosa@shop.example',
    password: 'new',
  };
  await act(async () =>
    mockPage.onMessage?.({
      nativeEvent: { origin: 'https://www.kroger.com', data: JSON.stringify(typed) },
    }),
  );
  expect(await getUserStoreCredentials(rosa.id, '1')).toEqual(remembered);
});
