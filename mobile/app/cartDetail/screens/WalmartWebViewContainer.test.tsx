import { act, screen } from '@testing-library/react-native';
import { TRANSFER_CART_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { CART_QUERY, RETAILER_CART_ITEMS_COUNT_QUERY } from '../../carts/catalog/cartsCatalog';
import { ModalGeneric } from '../../components/sheets/ModalGeneric';
import { pass, renderWithStore, screenWith } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import * as navigationState from '../../core/navigation/navigationState';
import { removeUserStoreCredentials, saveUserStoreCredentials } from '../../core/storage/records';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import * as alerts from '../../platform/controls/alert';
import { settings } from '../../platform/settings/settings';
import {
  ACCESS_TOKEN_QUERY,
  STORE_CONNECTIONS_QUERY,
} from '../../retailers/catalog/storeConnectionsCatalog';
import WalmartWebViewContainer from './WalmartWebViewContainer';

const SITE = settings.storeSites.Walmart;
const cart = {
  id: '1',
  store: { id: '3', name: 'Walmart' },
  storeLocation: { storeIdNumber: '2131', zipCode: '43215' },
};

answerTo(ACCESS_TOKEN_QUERY, { accessToken: 'token' });
answerTo(RETAILER_CART_ITEMS_COUNT_QUERY, { retailerCartItemsCount: 0 });
answerTo(CART_QUERY, { shoppingCart: cart });
const transfer = answerTo(TRANSFER_CART_MUTATION, { transferCart: { success: true } });
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('');
jest.spyOn(navigationState, 'isScreenOpen').mockReturnValue(true);

const navigation = { replace: jest.fn() };

async function open() {
  await renderWithStore(
    <>
      {screenWith(WalmartWebViewContainer, { navigation, route: { params: { cartId: '1' } } })}
      <ModalGeneric />
    </>,
  );
  await pass(500);
}
const page = () => screen.getByTestId('web-page', { includeHiddenElements: true }).props;
const post = (data: string, origin: string) =>
  act(async () => page().onMessage({ nativeEvent: { data, origin } }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  knowRosa();
});

test('whoever waits for a slow connection can leave', async () => {
  jest.spyOn(client, 'query').mockReturnValueOnce(new Promise(() => {}));
  await open();
  expect(screen.getByLabelText('Back')).toBeTruthy();
  expect(screen.queryByTestId('web-page')).toBeNull();
});

test('the transfer ends when the retailer’s page has chosen the branch', async () => {
  await saveUserStoreCredentials('1', '3', 'rosa@example.com', 'fig jam');
  await open();
  expect(page().source.uri).toBe(`${SITE}/grocery`);
  expect(page().injectedScript).toContain('storeId = 2131');
  await post('LOCATION_CHANGED', 'https://elsewhere.example');
  await pass(5000);
  expect(toast).not.toHaveBeenCalled();

  await post('LOCATION_CHANGED', new URL(SITE).origin);
  await pass(0);
  expect(toast).toHaveBeenCalledWith('The products were transfered');
  expect(alert).toHaveBeenCalledWith(
    'Login To Your Account',
    expect.stringContaining('logged into walmart.com'),
  );
  expect(page().injectedScript).toBeUndefined();
  expect(transfer.mock.calls).toEqual([[{ cartId: '1', accessToken: 'token', keepItems: false }]]);
});

test('the transfer doesn’t wait forever for the page, and not at all without a stored login', async () => {
  await saveUserStoreCredentials('1', '3', 'rosa@example.com', 'fig jam');
  await open();
  await pass(10_000);
  expect(toast).toHaveBeenCalledTimes(1);

  await removeUserStoreCredentials('1', '3');
  await open();
  expect(toast).toHaveBeenCalledTimes(2);
});

test('an expired sign-in leads to the store’s sign-in, and isn’t reported as a failed transfer', async () => {
  answerTo(STORE_CONNECTIONS_QUERY);
  transfer.mockResolvedValueOnce({
    transferCart: { success: false, message: 'Your session has expired' },
  });
  await open();
  expect(navigation.replace).toHaveBeenCalledWith('ConnectStoreContainer', expect.anything());
  expect(toast).not.toHaveBeenCalled();
});
