import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { NavigationService } from '../../core/navigation/navigationService';
import * as alerts from '../../platform/controls/alert';
import { checkOut } from './checkOut';

const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('');

const cart = (cartType: string, transferedToRetailer = false, store = {}) =>
  ({
    id: '1',
    cartType,
    transferedToRetailer,
    store: { name: 'Shop', url: 'https://shop.example/', ...store },
  }) as ShoppingCartNode;

beforeEach(() => jest.clearAllMocks());

const press = (text: string) => {
  const [, , buttons] = alert.mock.lastCall ?? [];
  buttons?.find(button => button.text === text)?.onPress?.();
};

test('each retailer has its own way to check out, and without one there is a message', () => {
  checkOut(cart('MEIJER'));
  expect(navigate).toHaveBeenCalledWith('MeijerWebViewContainer', { cartId: '1' });
  navigate.mockClear();
  checkOut(cart('HEB'));
  expect(alert.mock.lastCall?.slice(0, 2)).toEqual([
    'Coming Soon',
    'The shopping cart for Shop is in Beta and will be available soon.',
  ]);
  checkOut(cart('MEIJER', false, { nativeCheckoutEnabled: false }));
  expect(navigate).not.toHaveBeenCalled();
  press('Open website');
  expect(navigate.mock.lastCall?.[0]).toBe('WebViewContainer');
});

test('a second transfer needs a confirmation, because it can double the products at Walmart', () => {
  checkOut(cart('MEIJER', true));
  press('Open website');
  expect(navigate).toHaveBeenCalledWith(
    'WebViewContainer',
    expect.objectContaining({ url: 'https://shop.example/' }),
  );
  navigate.mockClear();
  checkOut(cart('WALMART', true));
  press('Transfer');
  expect(navigate).not.toHaveBeenCalled();
  press('Proceed with transfer');
  expect(navigate).toHaveBeenCalledWith('WalmartNativeContainer', expect.anything());
});
