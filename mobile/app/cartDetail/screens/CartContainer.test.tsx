import { act } from '@testing-library/react-native';
import { CART_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import CartContainer from './CartContainer';

test('the cart of a store that is no longer near closes with the reason', async () => {
  const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  const dispatch = jest.fn();
  const state = { key: 'shop', routes: [{ key: 'list' }, { key: 'cart' }] };
  NavigationService.setNavigator({
    getRootState: () => state,
    isReady: () => true,
    dispatch,
  } as never);
  answerTo(CART_QUERY, { shoppingCart: null });
  await renderWithStore(
    screenWith(CartContainer, { route: { key: 'cart', params: { cartId: '1' } } }),
  );
  await act(settled);
  expect(dispatch).toHaveBeenCalledWith(expect.objectContaining({ source: 'cart' }));
  expect(told).toHaveBeenCalledWith('Your household no longer has a cart at this store');
});
