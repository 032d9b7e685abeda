import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Animated } from 'react-native';
import { ModalGeneric } from '../components/sheets/ModalGeneric';
import { ModalOptions } from '../components/sheets/ModalOptions';
import { pass, renderWithStore, SheetHost } from '../components/testing';
import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { allUnsent } from '../core/data/unsent';
import { LOCATION_MUTATION, LOCATION_QUERY } from '../core/location/locationCatalog';
import { NavigationService } from '../core/navigation/navigationService';
import { openSheet } from '../core/sheets';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { knownUser } from '../core/user/currentUser';
import { knowRosa, rosasHousehold } from '../core/user/testing';
import { SET_PREFERRED_STORE_MUTATION } from '../core/user/userCatalog';
import { OrderGroceriesCard } from '../shopping/components/OrderGroceriesCard';
import { changeCartItem } from './cartItemChanges';
import { useCartProducts } from './cartProducts';
import {
  ADD_MANUAL_CART_ITEM_MUTATION,
  DELETE_CART_ITEM_MUTATION,
  DELETE_MANUAL_CART_ITEM_MUTATION,
  EDIT_CART_ITEM_MUTATION,
} from './catalog/cartChangesCatalog';
import { CART_QUERY, CARTS_QUERY, SWAPPABLE_PRODUCTS_QUERY } from './catalog/cartsCatalog';
import { SetDefaultStoreModal } from './components/SetDefaultStoreModal';
import { useEnterZip } from './components/useEnterZip';
import { useStoreSearch } from './useStoreSearch';

const networkToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();

const cart = (id: string, name: string, totalPrice: number, coveredItemIds: string[]) => ({
  node: { id, totalPrice, coveredItemIds, store: { id: `store ${name}`, name } },
});

const readCarts = answerTo(CARTS_QUERY);
const readLocation = answerTo(LOCATION_QUERY, { location: { zipCode: '97214' } });
const prefer = answerTo(SET_PREFERRED_STORE_MUTATION, { setPreferredStore: { success: true } });

let enterZip: ReturnType<typeof useEnterZip>;
function ZipSheet() {
  enterZip = useEnterZip();
  return (
    <ModalOptions
      modalAnimatedValue={new Animated.Value(0)}
      zoomInBackground={whenDone => whenDone?.()}
      zoomOutBackground={() => {}}
    />
  );
}

let products: ReturnType<typeof useCartProducts>;
function Products() {
  products = useCartProducts('3');
  return null;
}

let search: ReturnType<typeof useStoreSearch>;
function Search() {
  search = useStoreSearch({ cartId: '3' });
  return null;
}

beforeEach(async () => {
  jest.clearAllMocks();
  await client.clearStore();
  knowRosa({
    household: { ...rosasHousehold, preferredStore: { id: 'store Kroger' } },
  });
  readCarts.mockResolvedValue({
    shoppingCarts: {
      edges: [
        cart('1', 'Walmart', 20, ['a', 'b']),
        cart('2', 'Target', 18, ['a', 'b']),
        cart('3', 'Kroger', 30, ['a']),
      ],
    },
  });
});

const item = (id: string, completed = false) => ({ node: { id, onTheList: true, completed } });

test('no cart covers what was just added to the list', async () => {
  const slItems = [item('a'), item('b'), item('just added')] as never;
  await renderWithStore(<OrderGroceriesCard slItems={slItems} />);
  await waitFor(() => screen.getByText('$30.00'));
  expect(screen.queryByText('ALL ITEMS')).toBeNull();
});

test('an empty list costs nothing, and no store lacks anything of it', async () => {
  readCarts.mockResolvedValue({ shoppingCarts: { edges: [cart('1', 'Walmart', 0, [])] } });
  await renderWithStore(<OrderGroceriesCard slItems={[]} />);
  await waitFor(() => screen.getByText('$0.00'));
  expect(screen.getByText('ALL ITEMS')).toBeVisible();
});

test('the list has a price at each store: the preferred one, then the fullest, then the cheapest', async () => {
  const slItems = [item('a'), item('b'), item('c', true)] as never;
  await renderWithStore(<OrderGroceriesCard defaultStoreId="store Kroger" slItems={slItems} />);
  await waitFor(() => screen.getByText('$30.00'));
  expect(screen.getAllByText(/^\$/).map(({ props }) => props.children)).toEqual([
    '$30.00',
    '$18.00',
    '$20.00',
  ]);
  expect(screen.getAllByText('ALL ITEMS')).toHaveLength(2);
  expect(screen.getByText(/1\s*MISSING/)).toBeVisible();
});

test('a store that couldn’t be saved as the preferred one isn’t shown as such', async () => {
  const onChoose = jest.fn();
  await renderWithStore(<SetDefaultStoreModal customNav={onChoose} />);
  await waitFor(() => screen.getByLabelText('Target'));
  prefer.mockRejectedValueOnce(OFFLINE);
  await act(async () => {
    fireEvent.press(screen.getByLabelText('Target'));
  });
  expect(onChoose).toHaveBeenCalledWith({
    cartId: '2',
    storeId: 'store Target',
    defaultStore: true,
  });
  await act(settled);
  expect(networkToast).toHaveBeenCalledTimes(1);
  expect(knownUser()?.household?.preferredStore?.id).toBe('store Kroger');
});

test('who leaves the question for a store without an answer keeps the present one', async () => {
  const onChoose = jest.fn();
  await renderWithStore(<SetDefaultStoreModal customNav={onChoose} />);
  await waitFor(() => screen.getByLabelText('Target'));
  await act(async () => {
    fireEvent.press(screen.getByTestId('outside'));
  });
  expect(onChoose).toHaveBeenCalledWith(expect.objectContaining({ storeId: 'store Kroger' }));
  expect(knownUser()?.household?.preferredStore?.id).toBe('store Kroger');
});

const saveLocation = answerTo(LOCATION_MUTATION);

test('a household without a ZIP code is asked for it before it chooses a store', async () => {
  const { shoppingCarts } = await readCarts({});
  readCarts.mockResolvedValueOnce({ shoppingCarts: { edges: [] } });
  readLocation.mockResolvedValueOnce({ location: null });
  knowRosa({ household: { ...rosasHousehold, preferredStore: null } });
  await renderWithStore(
    <>
      <SheetHost />
      <ModalGeneric />
    </>,
  );
  const goBack = jest.spyOn(NavigationService, 'goBack').mockReturnValue();
  const onCancel = jest.fn();
  const ask = () => act(async () => openSheet(<SetDefaultStoreModal onCancel={onCancel} />));

  await ask();
  await fireEvent.press(screen.getAllByTestId('outside').at(-1) as never);
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(goBack).not.toHaveBeenCalled();
  expect(screen.queryByText('Where do you want to shop?')).toBeNull();
  expect(toast).not.toHaveBeenCalled();

  await ask();
  await fireEvent.changeText(screen.getByLabelText('ZIP code'), '97214');
  saveLocation.mockImplementationOnce(async () => {
    const location = { zipCode: '97214', latitude: null, longitude: null };
    client.writeQuery({ query: LOCATION_QUERY, data: { location } as never });
    return { locationMutation: { success: true } };
  });
  readCarts.mockResolvedValueOnce({ shoppingCarts });
  await fireEvent.press(screen.getByText('Save'));
  await act(settled);
  expect(screen.queryByLabelText('ZIP code')).toBeNull();
  screen.getByLabelText('Target');
});

test.each([
  [
    'unknown: the user is asked once more',
    { success: false, message: 'ZIP code not found' },
    0,
    [],
  ],
  ['refused: the user is told why', { success: false, message: 'Not now' }, 1, []],
  ['saved: the best cart opens', { success: true }, 0, ['CartContainer']],
])('a ZIP code is %s', async (_, locationMutation, toasts, opened) => {
  jest.useFakeTimers();
  saveLocation.mockResolvedValueOnce({ locationMutation });
  await renderWithStore(<ZipSheet />);
  await act(async () => enterZip.openEnterZIPCode());
  await act(async () => fireEvent.changeText(screen.getByLabelText('ZIP code'), '0000'));
  await act(async () => fireEvent.press(screen.getByText('Save')));
  expect(saveLocation).not.toHaveBeenCalled();
  await act(async () => fireEvent.changeText(screen.getByLabelText('ZIP code'), '00000'));
  await act(async () => fireEvent.press(screen.getByText('Save')));
  await act(async () => jest.advanceTimersByTimeAsync(1000));
  expect(toast).toHaveBeenCalledTimes(toasts);
  expect(navigate.mock.calls.map(([route]) => route)).toEqual(opened);
  expect(screen.queryAllByText("Can't find ZIP code")).toHaveLength(
    Number(!toasts && !opened.length),
  );
  jest.useRealTimers();
});

test('stores appear when another member enters the first ZIP code', async () => {
  const { shoppingCarts } = await readCarts({});
  readCarts.mockResolvedValueOnce({ shoppingCarts: { edges: [] } });
  readLocation.mockResolvedValueOnce({ location: null });
  await renderWithStore(<OrderGroceriesCard slItems={[]} />);
  await screen.findByText(/^ENTER/);
  let answer = () => {};
  readCarts.mockReturnValueOnce(
    new Promise(resolve => (answer = () => resolve({ shoppingCarts }))),
  );
  const location = { zipCode: '97214', latitude: null, longitude: null };
  await act(async () => client.writeQuery({ query: LOCATION_QUERY, data: { location } as never }));
  expect(screen.queryByText(/^ENTER|no available stores/)).toBeNull();
  await act(async () => {
    answer();
    await settled();
  });
  expect(screen.getByText('$18.00')).toBeVisible();
});

test('carts that couldn’t be read don’t mean that there are no stores, and are read again', async () => {
  readCarts.mockRejectedValueOnce(OFFLINE);
  await renderWithStore(<OrderGroceriesCard slItems={[]} />);
  await screen.findByText('No connection');
  expect(screen.getByText('Shopping Carts')).toBeVisible();
  expect(screen.queryByText(/no available stores/)).toBeNull();
  await fireEvent.press(screen.getByText('Try again'));
  await screen.findByText('$30.00');
});

test('a product that was just added to a cart can be removed at once', async () => {
  const readCart = answerTo(CART_QUERY, { shoppingCart: { id: '3' } });
  const add = answerTo(ADD_MANUAL_CART_ITEM_MUTATION);
  const remove = answerTo(DELETE_MANUAL_CART_ITEM_MUTATION, {
    deleteManualShoppingCartItem: { success: true },
  });
  await renderWithStore(<Products />);
  await act(settled);
  add.mockImplementationOnce(async () => {
    const line = { node: { id: '8', product: { id: '55' } } };
    readCart.mockResolvedValue({
      shoppingCart: { id: '3', shoppingcartitemSet: { edges: [line] } },
    });
    return { addManualShoppingCartItem: { success: true } };
  });
  await act(async () => {
    products.onManuallyAdd({ id: '55', price: 2 });
    await products.onDeleteItem({ id: '55' });
  });
  expect(remove).toHaveBeenCalledWith({ cartId: '3', itemId: '8' });
});

test('a product that was added and removed without a connection isn’t added later', async () => {
  answerTo(CART_QUERY, { shoppingCart: { id: '3' } });
  const add = answerTo(ADD_MANUAL_CART_ITEM_MUTATION).mockRejectedValue(OFFLINE);
  const remove = answerTo(DELETE_MANUAL_CART_ITEM_MUTATION);
  await renderWithStore(<Products />);
  await act(settled);
  await act(async () => {
    const addition = products.onManuallyAdd({ id: '55', price: 2 });
    await settled();
    expect(await products.onDeleteItem({ id: '55' })).toBe(true);
    expect(await addition).toBe(false);
  });
  expect(add).toHaveBeenCalled();
  expect(allUnsent()).toEqual([]);
  expect(remove).not.toHaveBeenCalled();
});

test('a product is in the cart as long as one of the wishes for it is', async () => {
  const line = (id: string, inTheCart: boolean) => ({
    node: { id, inTheCart, product: { id: '55' } },
  });
  answerTo(CART_QUERY, {
    shoppingCart: {
      id: '3',
      shoppingcartitemSet: { edges: [line('7', true), line('8', false)] },
    },
  });
  await renderWithStore(<Products />);
  await act(settled);
  expect(products.cartItemProductIds['55']?.node.id).toBe('7');
});

test('of quick presses only the last quantity is sent, and a removal takes its place', async () => {
  jest.useFakeTimers();
  answerTo(CART_QUERY, { shoppingCart: { id: '3' } });
  const edit = answerTo(EDIT_CART_ITEM_MUTATION, { editShoppingCartItem: { success: true } });
  const remove = answerTo(DELETE_CART_ITEM_MUTATION, { deleteShoppingCartItem: { success: true } });
  const milk = { cartId: '3', itemId: '5' };
  changeCartItem({ ...milk, quantity: 2, shownQuantity: 1 });
  changeCartItem({ ...milk, quantity: 3, shownQuantity: 2 });
  await pass(800);
  changeCartItem({ ...milk, quantity: 4 });
  changeCartItem({ ...milk, inTheCart: false });
  await pass(800);
  expect(edit.mock.calls).toMatchObject([[{ itemId: '5', quantity: 3, shownQuantity: 1 }]]);
  expect(remove.mock.calls).toMatchObject([[milk]]);
  jest.useRealTimers();
});

test('the results of the last search are shown, even if an earlier answer arrives later', async () => {
  answerTo(CART_QUERY, { shoppingCart: { id: '3' } });
  const find = answerTo(SWAPPABLE_PRODUCTS_QUERY);
  const found = (productName: string) => ({
    shoppingCartSwappableProducts: { edges: [{ node: { productName } }] },
  });
  let answerFirst = () => {};
  find.mockImplementationOnce(
    () => new Promise(resolve => (answerFirst = () => resolve(found('Milk')))),
  );
  find.mockResolvedValueOnce(found('Bread'));
  await renderWithStore(<Search />);
  await act(async () => search.submitSearch('  '));
  await act(async () => search.submitSearch('milk'));
  await act(async () => search.submitSearch('bread'));
  await act(async () => {
    answerFirst();
    await settled();
  });
  expect(search.results.data?.map(({ node }) => node.productName)).toEqual(['Bread']);
  expect(find).toHaveBeenCalledTimes(2);
});
