import { act, fireEvent, screen } from '@testing-library/react-native';
import { CARTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, SheetHost } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { ShopHeader } from './ShopHeader';

test('a press before the store is known opens its search as soon as it is', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  const { promise: carts, resolve: arrive } = Promise.withResolvers<object>();
  answerTo(CARTS_QUERY).mockReturnValue(carts);
  knowRosa({ household: { ...rosasHousehold, preferredStore: { id: '8' } } });
  await renderWithStore(
    <>
      <ShopHeader />
      <SheetHost />
    </>,
  );
  await fireEvent.press(screen.getByRole('button', { name: 'Search the grocery store' }));
  screen.getByText('LOADING...');
  arrive({ shoppingCarts: { edges: [{ node: { id: '3', store: { id: '8' } } }] } });
  await act(settled);
  expect(navigate.mock.calls).toEqual([
    ['SearchStoreProductsContainer', { cartId: '3', defaultStore: true }],
  ]);
  expect(screen.queryByText('LOADING...')).toBeNull();
});
