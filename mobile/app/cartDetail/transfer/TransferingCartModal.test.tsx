import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import {
  RETAILER_CART_ITEMS_COUNT_QUERY,
  type ShoppingCartNode,
} from '../../carts/catalog/cartsCatalog';
import { pass, renderSheet } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { TransferingCartModal, type TransferResult } from './TransferingCartModal';

const SLOW = 'The transfer is taking longer than expected.';
const FAILED = "Couldn't transfer your cart";

const cart = { id: '1', store: { name: 'Kroger' } } as ShoppingCartNode;
answerTo(RETAILER_CART_ITEMS_COUNT_QUERY, { retailerCartItemsCount: 0 });

test.each([
  ['that is still running is called slow', new Promise<TransferResult>(() => {}), SLOW, FAILED],
  ['that has failed is not', Promise.resolve({ error: '' }), FAILED, SLOW],
])('after a minute, a transfer %s', async (_, result, shown, hidden) => {
  jest.useFakeTimers();
  await renderSheet(
    <TransferingCartModal accessToken="token" cart={cart} transferCart={() => result} />,
  );
  await act(() => pass(70_000));
  expect(screen.getByText(shown)).toBeVisible();
  expect(screen.queryByText(hidden)).toBeNull();
  jest.useRealTimers();
});

test('iPhones say that the cart is on its way, and that it hasn’t arrived', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  const transferCart = async () => ({ error: '' });
  await renderSheet(
    <TransferingCartModal accessToken="token" cart={cart} transferCart={transferCart} />,
  );
  await screen.findByText(FAILED);
  expect(say.mock.calls.map(([message]) => message)).toEqual(['Transferring your cart...', FAILED]);
});
