/*
 * Checks that a transfer refused as unauthorized leads to the sign-in page, with no failure
 * message over it. `ModalGeneric` is rendered beside the screen, so that such a message would be
 * found if it were shown.
 */
import { screen } from '@testing-library/react-native';
import { TRANSFER_CART_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import {
  AUTHORIZATION_URL_QUERY,
  CART_QUERY,
  RETAILER_CART_ITEMS_COUNT_QUERY,
} from '../../carts/catalog/cartsCatalog';
import { ModalGeneric } from '../../components/sheets/ModalGeneric';
import { pass, renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { ACCESS_TOKEN_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import KrogerWebViewContainer from './KrogerWebViewContainer';

const SIGN_IN = 'https://kroger.example/authorize';

test('after an expired permission, nothing covers the page that asks for a new one', async () => {
  // Switched before rendering, so that timers started by the screen are already the fake ones.
  jest.useFakeTimers();
  const store = { id: '2', name: 'Kroger', url: 'https://kroger.example' };
  answerTo(CART_QUERY, { shoppingCart: { id: '1', store } });
  answerTo(ACCESS_TOKEN_QUERY, { accessToken: 'old' });
  answerTo(RETAILER_CART_ITEMS_COUNT_QUERY, { retailerCartItemsCount: 0 });
  // A token is handed out, but the transfer made with it is refused. This reason is what sends the
  // screen to the authorization address instead of the failure message.
  answerTo(TRANSFER_CART_MUTATION, { transferCart: { success: false, message: 'Unauthorized' } });
  answerTo(AUTHORIZATION_URL_QUERY, { shoppingCart: { store: { authorizationUrl: SIGN_IN } } });
  await renderWithStore(
    <>
      {screenWith(KrogerWebViewContainer, { route: { params: { cartId: '1' } } })}
      <ModalGeneric />
    </>,
  );
  await pass(2000);
  expect(screen.getByTestId('web-page').props.source.uri).toBe(SIGN_IN);
  expect(screen.queryByText("Couldn't transfer your cart")).toBeNull();
  jest.useRealTimers();
});
