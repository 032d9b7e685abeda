import { fireEvent, screen } from '@testing-library/react-native';
import { takeEvery } from 'typed-redux-saga';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { ProductTile } from '../../recipeSearch/components/ProductTile';
import { ProductsRow } from './ProductsRow';

const PRODUCTS = [
  { id: '1', productName: 'Milk' },
  { id: '2', productName: 'Oats' },
];

test('planned products show their quantity, and the others can be added', async () => {
  const planned = { node: { id: '70', quantity: 3, product: { id: '1' } } };
  answerTo(PLAN_QUERY, { plan: { id: '9', planitemSet: { edges: [planned] } } });
  const sent = jest.fn();
  await renderWithStore(
    <ProductsRow onOpen={() => {}} products={PRODUCTS} title="Food" />,
    function* hear() {
      yield* takeEvery('*', sent);
    },
  );
  await screen.findByText('3');
  await fireEvent.press(screen.getByLabelText('Add Oats to plan'));
  expect(sent.mock.calls[0][0]).toMatchObject({
    type: 'ADD_PRODUCT_TO_PLAN',
    payload: { productId: '2', quantity: 1 },
  });
});

test.each([
  [{ price: 3.5, targetPrice: 4, weight: 24 }, ['$3.50', 24]],
  [{ price: 3.5, weight: 24 }, []],
])('the price of %j is shown as %j', async (costs, shown) => {
  await renderWithStore(
    <ProductTile index={0} item={{ ...PRODUCTS[0], ...costs }} onOpen={() => {}} price />,
  );
  expect(screen.queryAllByText(/\$|24/).map(({ props }) => props.children)).toEqual(shown);
});
