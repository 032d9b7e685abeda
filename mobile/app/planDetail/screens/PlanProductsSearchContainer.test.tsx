import { act, screen, userEvent } from '@testing-library/react-native';
import { CARTS_QUERY, SWAPPABLE_PRODUCTS_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import PlanProductsSearchContainer from './PlanProductsSearchContainer';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
  useNavigation: () => ({}),
}));

const cart = (id: string, storeId: string) => ({ node: { id, store: { id: storeId } } });
answerTo(CARTS_QUERY, { shoppingCarts: { edges: [cart('3', 'north'), cart('4', 'south')] } });
const find = answerTo(SWAPPABLE_PRODUCTS_QUERY, { shoppingCartSwappableProducts: { edges: [] } });

const shopAt = (id: string) =>
  knowRosa({ household: { ...rosasHousehold, preferredStore: { id } } });

test('a search goes on in another store, until it is cleared', async () => {
  shopAt('north');
  await renderWithStore(screenWith(PlanProductsSearchContainer, { route: {} }));
  const field = () => screen.getByPlaceholderText('Search products');
  await userEvent.type(field(), 'milk', { submitEditing: true });
  await screen.findByText('No results for "milk"');

  await act(async () => shopAt('south'));
  expect(field().props.value).toBe('milk');
  expect(find.mock.lastCall).toMatchObject([{ cartId: 4, searchQuery: 'milk' }]);

  await userEvent.press(screen.getByLabelText('Clear search'));
  await act(async () => shopAt('north'));
  expect(field().props.value).toBe('');
});
