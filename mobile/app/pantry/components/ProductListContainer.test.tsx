import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { invalidateAnswers, sendChangesNow } from '../../core/data/connection';
import type { ResultOf } from '../../core/data/graphql';
import { answerTo, type Fields } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { PURCHASES_BY_PRODUCT_IDS_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { PRODUCTS_QUERY } from '../../products/catalog/productsCatalog';
import { PURCHASE_FRAGMENT } from '../../products/catalog/purchaseFields';
import {
  CREATE_PURCHASES_MUTATION,
  UPDATE_PURCHASE_QUANTITY_MUTATION,
  UPDATE_PURCHASES,
} from '../catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW } from '../catalog/purchasesCatalog';
import { ProductListContainer } from './ProductListContainer';
import { REMOVED } from './PurchaseQuantityButtons';

const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const offered = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReturnValue();

const milk = { id: '5', productName: 'Milk', largeImageFile: 'milk.png' };

const findProducts = answerTo(PRODUCTS_QUERY, { allProducts: { edges: [{ node: milk }] } });
answerTo(PANTRY_OVERVIEW.query);
answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY);
const createPurchase = answerTo(CREATE_PURCHASES_MUTATION);
const usedUp = answerTo(UPDATE_PURCHASES);
const updatePurchase = answerTo(UPDATE_PURCHASE_QUANTITY_MUTATION);

type Created = Fields<ResultOf<typeof CREATE_PURCHASES_MUTATION>>;

beforeEach(async () => {
  jest.clearAllMocks();
  await client.clearStore();
});

const openList = () =>
  renderWithStore(
    <NavigationContainer>
      <ProductListContainer activeProductCategoryFilters={[]} submittedSearchTerm="milk" />
    </NavigationContainer>,
  );

test('a search without results says so, and leads on to a new product', async () => {
  findProducts.mockResolvedValueOnce({ allProducts: { edges: [] } });
  await openList();
  expect(await screen.findByText('There aren’t any products matching "milk".')).toBeOnTheScreen();
  expect(screen.getByText('Manually create new product')).toBeOnTheScreen();
  expect(screen.queryByText(/^These are all/)).toBeNull();
});

async function renderList() {
  let answer = { resolve: (_: Created) => {}, reject: (_: Error) => {} };
  createPurchase.mockReturnValueOnce(
    new Promise((resolve, reject) => {
      answer = { resolve, reject };
    }),
  );
  await openList();
  await fireEvent.press(await screen.findByLabelText('Add Milk'));
  expect(screen.getByText('REMOVE')).toBeOnTheScreen();
  return { answer };
}

test('a quantity that is chosen while the purchase is being created is saved', async () => {
  const { answer } = await renderList();
  await fireEvent.press(screen.getByLabelText('More Milk'));
  await fireEvent.press(screen.getByLabelText('More Milk'));
  const purchase = { id: '77', status: 'IN_STOCK' as const, availableQuantity: 1, product: milk };
  await act(async () =>
    answer.resolve({ createPurchases: { added: true, purchases: [purchase] } }),
  );
  await act(sendChangesNow);
  expect(updatePurchase.mock.calls).toEqual([
    [expect.objectContaining({ purchaseId: '77', availableQuantityFloat: 3 })],
  ]);
});

test('a product that another member has added meanwhile shows its quantity', async () => {
  const { answer } = await renderList();
  const purchase = { id: '78', status: 'IN_STOCK' as const, availableQuantity: 4, product: milk };
  const message = 'The product is already in your pantry';
  await act(async () =>
    answer.resolve({ createPurchases: { added: false, message, purchases: [purchase] } }),
  );
  expect(told).toHaveBeenCalledWith(message);
  await act(settled);
  expect(screen.getAllByText('4')).not.toHaveLength(0);
  expect(screen.queryByLabelText('Add Milk')).toBeNull();
});

test('a product that is added after its removal is another package', async () => {
  const { answer } = await renderList();
  const purchase = { id: '79', status: 'IN_STOCK' as const, availableQuantity: 1, product: milk };
  await act(async () =>
    answer.resolve({ createPurchases: { added: true, purchases: [purchase] } }),
  );
  createPurchase.mockResolvedValueOnce({
    createPurchases: { added: true, purchases: [{ ...purchase, id: '80' }] },
  });
  await fireEvent.press(screen.getByText('REMOVE'));
  expect(offered.mock.calls.map(([message]) => message)).toEqual([REMOVED]);
  await fireEvent.press(await screen.findByLabelText('Add Milk'));
  await screen.findByText('REMOVE');
  await act(settled);
  expect(usedUp.mock.calls).toMatchObject([[{ purchaseList: ['79'], status: 'Consumed' }]]);
  expect(createPurchase).toHaveBeenCalledTimes(2);
});

test('a product whose purchase was refused can be added again', async () => {
  const { answer } = await renderList();
  await act(async () =>
    answer.resolve({ createPurchases: { added: false, message: 'No such product' } }),
  );
  await act(settled);
  expect(told).toHaveBeenCalledWith('No such product');
  expect(screen.getByLabelText('Add Milk')).toBeOnTheScreen();
  expect(screen.queryByText('REMOVE')).toBeNull();
});

const held = (id: string, availableQuantity: number) => ({
  purchasesByProductIds: {
    edges: [{ node: { id, status: 'IN_STOCK' as const, availableQuantity, product: milk } }],
  },
});

test('a product that was added on another screen or device shows its quantity', async () => {
  await openList();
  await screen.findByLabelText('Add Milk');
  answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY, held('80', 1));
  invalidateAnswers();
  await screen.findByText('REMOVE');
});

test('a product that another member has used up can be added again', async () => {
  answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY, held('81', 1));
  await openList();
  await screen.findByText('REMOVE');
  answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY, { purchasesByProductIds: { edges: [] } });
  invalidateAnswers();
  await screen.findByLabelText('Add Milk');
});

test.each([
  ['was bought once more', held('83', 5), () => screen.findAllByText('5')],
  // The household's purchase now belongs to its own edition of the product.
  [
    'somebody has edited',
    { purchasesByProductIds: { edges: [] } },
    () => screen.findByLabelText('Add Milk'),
  ],
])('a product that %s leaves the former purchase in the pantry', async (_, answer, shown) => {
  answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY, held('82', 1));
  await openList();
  await screen.findByText('REMOVE');
  answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY, answer);
  invalidateAnswers();
  await shown();
  const former = client.readFragment({
    fragment: PURCHASE_FRAGMENT,
    from: { __typename: 'PurchaseNode', id: '82' },
  });
  expect(former?.status).toBe('IN_STOCK');
});

test('a further page only asks for its own purchases', async () => {
  const edges = Array.from({ length: 31 }, (_, index) => ({ node: { ...milk, id: `${index}` } }));
  answerTo(PRODUCTS_QUERY).mockImplementation(async ({ endCursor }) => ({
    allProducts: endCursor
      ? { edges: edges.slice(30), pageInfo: { endCursor: '31', hasNextPage: false } }
      : { edges: edges.slice(0, 30), pageInfo: { endCursor: '30', hasNextPage: true } },
  }));
  const purchases = answerTo(PURCHASES_BY_PRODUCT_IDS_QUERY);
  await openList();
  await screen.findAllByLabelText('Add Milk');
  const search = { activeProductCategoryFilters: [], searchTerm: 'milk', onlyDefault: false };
  await act(() =>
    client.query({
      query: PRODUCTS_QUERY,
      variables: { ...search, endCursor: '30' },
      fetchPolicy: 'network-only',
    }),
  );
  await waitFor(() => expect(purchases).toHaveBeenCalledTimes(2));
  expect(purchases).toHaveBeenLastCalledWith({ productIds: ['30'] });
});
