/*
 * Renders the comparison screen against prepared back-end answers and checks what it shows from
 * kept, outdated and incomplete data. Each test registers its answers before opening the screen,
 * since rendering starts the queries. `invalidateAnswers` marks the point after which earlier
 * answers no longer count.
 */
import { act, screen } from '@testing-library/react-native';
import { CARTS_DETAILS_QUERY } from '../../carts/catalog/cartsCatalog';
import { renderWithStore, screenWith } from '../../components/testing';
import { invalidateAnswers } from '../../core/data/connection';
import { answerTo } from '../../core/data/testing';
import { LOCATION_QUERY } from '../../core/location/locationCatalog';
import { settled } from '../../core/store/testing';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import CompareCartsContainer from './CompareCartsContainer';

/**
 * The screen is expected to show 454 as "1 lb" and the title with a capital letter.
 */
const flour = { id: '5', title: 'flour', onTheList: true, quantityInGramsOrMl: 454 };

/**
 * The single line costs as much as the whole cart, so `cartsWorth(4)` puts $4.00 on the screen
 * twice, which is the count the first test expects.
 */
const cartsWorth = (totalPrice: number) => {
  const forFlour = { edges: [{ node: { id: flour.id } }] };
  const line = {
    id: '7',
    price: totalPrice,
    quantity: 1,
    shoppingCartItemShoppingListItems: forFlour,
  };
  const items = {
    edges: [{ node: { ...line, product: { id: '9', productName: 'Bread Flour' } } }],
  };
  return {
    shoppingCarts: { edges: [{ node: { id: '1', totalPrice, shoppingcartitemSet: items } }] },
  };
};

const open = async () => {
  await renderWithStore(screenWith(CompareCartsContainer, { navigation: {}, route: {} }));
};

test('carts that are still up to date appear at once, and outdated totals never', async () => {
  answerTo(LOCATION_QUERY);
  answerTo(SHOPPING_LIST_QUERY, {
    shoppingList: { shoppinglistitemSet: { edges: [{ node: flour }] } },
  });
  const read = answerTo(CARTS_DETAILS_QUERY, cartsWorth(3));
  await open();
  await act(settled);
  screen.getByText('Flour');
  screen.getByText('1 lb');
  await screen.unmount();

  // Nothing is settled after this second opening: the price must be there at once, and the single
  // call proves that it came from the first reading.
  await open();
  screen.getByRole('button', { name: /^Bread Flour, \$3.00/ });
  expect(read).toHaveBeenCalledTimes(1);
  await screen.unmount();

  read.mockResolvedValue(cartsWorth(4));
  invalidateAnswers();
  await open();
  // Checked before settling, while the new answer is still on its way.
  expect(screen.queryByText('$3.00')).toBeNull();
  await act(settled);
  expect(screen.getAllByText('$4.00')).toHaveLength(2);
});

test('no store is said to lack what was written since the carts were read', async () => {
  // Both items are on the list, but the cart reports just saffron as missing. Cheddar is neither
  // matched nor reported, so it must count as new.
  const written = ['saffron', 'cheddar'].map(title => ({ id: title, title, onTheList: true }));
  answerTo(LOCATION_QUERY);
  answerTo(SHOPPING_LIST_QUERY, {
    shoppingList: { shoppinglistitemSet: { edges: written.map(node => ({ node })) } },
  });
  answerTo(CARTS_DETAILS_QUERY, {
    shoppingCarts: { edges: [{ node: { id: '1', missingItemIds: ['saffron'] } }] },
  });
  invalidateAnswers();
  await open();
  await screen.findByText('NOT AVAILABLE');
  const texts = screen
    .getAllByText(/^(Saffron|Cheddar|NEW ON YOUR LIST|NOT AVAILABLE)$/)
    .map(({ children }) => children[0]);
  // The matches come in the order of the screen, so this also checks which label follows which
  // item.
  expect(texts).toEqual(['Cheddar', 'NEW ON YOUR LIST', 'Saffron', 'NOT AVAILABLE']);
});
