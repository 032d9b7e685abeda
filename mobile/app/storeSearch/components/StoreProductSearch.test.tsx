import { act, fireEvent, screen } from '@testing-library/react-native';
import { CART_QUERY, SWAPPABLE_PRODUCTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import {
  PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY,
  STORE_SEARCH_COLLECTION_QUERY,
} from '../../stores/catalog/storesCatalog';
import { StoreProductSearch } from './StoreProductSearch';

const inCart = { id: '7', inTheCart: true, quantity: 2, price: 9, product: { id: '1' } };
answerTo(CART_QUERY, {
  shoppingCart: { id: '3', shoppingcartitemSet: { edges: [{ node: inCart }] } },
});
answerTo(STORE_SEARCH_COLLECTION_QUERY, {
  storeSearchCollection: { edges: [{ node: { id: '5', title: 'Dairy' } }] },
});
answerTo(PRODUCTS_FOR_STORE_SEARCH_COLLECTION_QUERY, {
  productsForStoreSearchCollection: {
    edges: [
      { node: { id: '1', productName: 'Milk', price: 4.5 } },
      { node: { id: '2', productName: 'Butter', price: 3 } },
    ],
  },
});
const find = answerTo(SWAPPABLE_PRODUCTS_QUERY);

test('a store shows its categories until the user searches, and each product shows its price', async () => {
  await renderWithStore(
    <StoreProductSearch
      autoFocus={false}
      cartId="3"
      onChooseStore={() => {}}
      storeSearchCollectionsStoreId="8"
    />,
  );
  await screen.findByText('Butter');
  expect(screen.getByText('Dairy')).toBeVisible();
  expect(screen.getAllByText(/^\$/).map(({ props }) => props.children)).toEqual(['$9.00', '$3.00']);

  find.mockRejectedValue(OFFLINE);
  const field = screen.getByPlaceholderText('Search products');
  await act(async () => {
    fireEvent.changeText(field, 'tea');
  });
  await act(async () => {
    fireEvent(field, 'submitEditing');
    await settled();
  });
  expect(screen.queryByText(/results?/)).toBeNull();
  find.mockResolvedValue({
    shoppingCartSwappableProducts: { edges: [{ node: { id: '4', productName: 'Tea' } }] },
  });
  await fireEvent.press(screen.getByText('Try again'));
  expect(await screen.findByText('1 result for "tea"')).toBeVisible();
  expect(screen.queryByText('Dairy')).toBeNull();
});
