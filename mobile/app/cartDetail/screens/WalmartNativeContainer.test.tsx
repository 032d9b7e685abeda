import { waitFor } from '@testing-library/react-native';
import { CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import * as navigationState from '../../core/navigation/navigationState';
import * as otherApps from '../../platform/otherApps/openOutside';
import { STORE_CONNECTIONS_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import WalmartNativeContainer from './WalmartNativeContainer';

const isScreenOpen = jest.spyOn(navigationState, 'isScreenOpen');
const openOutside = jest.spyOn(otherApps, 'openOutside').mockResolvedValue('failed');
const replace = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  const line = { id: '3', inTheCart: true, retailerOfferid: 'A1', quantity: 1 };
  const cart = { id: '1', store: { id: '2' }, shoppingcartitemSet: { edges: [{ node: line }] } };
  answerTo(CART_QUERY, { shoppingCart: cart });
  answerTo(STORE_CONNECTIONS_QUERY, { usersStoreConnections: { edges: [] } });
});

const open = (proceedOnStoreConnectError: boolean) =>
  renderWithStore(
    screenWith(WalmartNativeContainer, {
      navigation: { replace },
      route: { key: 'transfer', params: { cartId: '1', proceedOnStoreConnectError } },
    }),
  );

test.each([
  ['signed in there', true, openOutside],
  ['no account there', false, replace],
])('with %s, nothing opens for a user who has gone back', async (_, isSignedIn, opener) => {
  isScreenOpen.mockReturnValue(true);
  await open(isSignedIn);
  await waitFor(() => expect(opener).toHaveBeenCalledTimes(1));

  isScreenOpen.mockClear().mockReturnValue(false);
  await open(isSignedIn);
  await waitFor(() => expect(isScreenOpen).toHaveBeenCalled());
  expect(opener).toHaveBeenCalledTimes(1);
});
