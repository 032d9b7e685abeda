import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { knowProduct, setList } from '../../shoppingList/testing';
import { PurchaseAddToShoppingListButton } from './PurchaseAddToShoppingListButton';

const addToList = answerTo(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION);
const remove = answerTo(DELETE_SHOPPING_LIST_ITEMS_MUTATION);
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

const items = [{ id: '9', product: { id: '100' } }];

beforeEach(async () => {
  jest.clearAllMocks();
  setList();
  knowProduct('100');
  await renderWithStore(
    <PurchaseAddToShoppingListButton purchase={{ node: { product: { id: '100' } } }} />,
  );
});

const add = () => fireEvent.press(screen.getByText('Shopping List'));

test.each([
  ['new', { success: true, message: null, items }, []],
  [
    'listed already',
    { success: false, message: 'The product is already in your shopping list', items },
    [['The product is already on your shopping list']],
  ],
])(
  '%s: the item can be changed and taken off again',
  async (_, addProductsToShoppingList, toasts) => {
    addToList.mockResolvedValueOnce({ addProductsToShoppingList });
    await add();
    await act(settled);
    expect(screen.getByText('SHOPPING LIST')).toBeTruthy();
    expect(toast.mock.calls).toEqual(toasts);

    remove.mockResolvedValueOnce({ deleteShoppingListItems: { success: true } });
    await fireEvent.press(screen.getByLabelText('Remove'));
    await act(settled);
    expect(remove).toHaveBeenCalledWith(expect.objectContaining({ itemIds: ['9'] }));
    expect(screen.getByText('Shopping List')).toBeTruthy();
  },
);

test('a product that couldn’t be removed from the list is still shown there', async () => {
  addToList.mockResolvedValueOnce({ addProductsToShoppingList: { success: true, items } });
  await add();
  await act(settled);
  await fireEvent.press(screen.getByLabelText('Remove'));
  await act(settled);
  expect(toast).toHaveBeenCalledWith('Could not delete the product. Please, try again later.');
  await screen.findByText('SHOPPING LIST');
});
