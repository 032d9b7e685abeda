import { ApolloProvider } from '@apollo/client/react';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { EDIT_CART_ITEM_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { CART_QUERY, CARTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { pass } from '../../components/testing';
import { login } from '../../core/actions/sessionActions';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { rootShopping } from '../../shopping/flows/shoppingFlows';
import { ProductQuantityButtonsWithAvailableCartProductIds } from './ProductQuantityButtonsWithAvailableCartProductIds';

test('a refused quantity returns to the former one', async () => {
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const line = { node: { id: '7', quantity: 2, inTheCart: true, product: { id: '100' } } };
  const cart = { id: '3', store: { id: '8' } };
  answerTo(CARTS_QUERY, { shoppingCarts: { edges: [{ node: cart }] } });
  answerTo(CART_QUERY, { shoppingCart: { ...cart, shoppingcartitemSet: { edges: [line] } } });
  const edit = answerTo(EDIT_CART_ITEM_MUTATION, {
    editShoppingCartItem: { success: false, message: 'Sold out' },
  });
  knowRosa({ household: { ...rosasHousehold, preferredStore: { id: '8' } } });
  const store = startFlow(rootShopping);
  store.dispatch(login());
  await render(
    <Provider store={store}>
      <ApolloProvider client={client}>
        <ProductQuantityButtonsWithAvailableCartProductIds
          item={{ id: '100' }}
          noFloat
          useQuantities
        />
      </ApolloProvider>
    </Provider>,
  );
  await waitFor(() => screen.getByText('2'));
  jest.useFakeTimers();
  await fireEvent.press(screen.getByLabelText('More'));
  await pass(500);
  expect(screen.getByText('3')).toBeTruthy();
  await pass(1000);
  await pass(10);
  expect(edit).toHaveBeenCalledTimes(1);
  expect(told).toHaveBeenCalledWith('Sold out');
  expect(screen.getByText('2')).toBeTruthy();
  jest.useRealTimers();
});
