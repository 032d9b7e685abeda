import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/data/client';
import { ageOfLast, answerTo } from '../../core/data/testing';
import { ToastService } from '../../core/toast/toastService';
import { listed, setList } from '../testing';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
} from './shoppingListChangesCatalog';
import { useProductsOnList } from './useProductsOnList';

const add = answerTo(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION);
const remove = answerTo(DELETE_SHOPPING_LIST_ITEMS_MUTATION, {
  deleteShoppingListItems: { success: true },
});
const toast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const actionToast = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();

let row: ReturnType<typeof useProductsOnList>;
function Row() {
  row = useProductsOnList();
  return null;
}

beforeEach(async () => {
  jest.clearAllMocks();
  setList(listed('7', '100'), listed('8', '200'), listed('9', '100'));
  await render(
    <ApolloProvider client={client}>
      <Row />
    </ApolloProvider>,
  );
});

test('if two items have the same product, the later one is used', () => {
  expect(row.shoppingListProductIds).toEqual({ 100: '9', 200: '8' });
});

test('who has bought a product can put it on the list again, although it is still ticked there', async () => {
  const ticked = listed('10', '100');
  Object.assign(ticked.node, { completed: true });
  await act(async () => setList(listed('9', '100'), ticked));
  expect(row.shoppingListProductIds).toEqual({ 100: '9' });
  await act(async () => setList(ticked));
  expect(row.shoppingListProductIds).toEqual({});
});

test('a product that was removed and added again belongs to its new item', async () => {
  await act(async () => setList(listed('10', '100'), listed('8', '200')));
  expect(row.shoppingListProductIds).toEqual({ 100: '10', 200: '8' });
});

test('adding a product can be undone, except for what others have asked for since', async () => {
  const items = [{ id: '12', product: { id: '300' } }];
  add.mockResolvedValueOnce({
    addProductsToShoppingList: { success: true, items, createdIds: ['12'] },
  });
  await row.onAddToShoppingList('300');
  expect(actionToast.mock.calls[0].slice(0, 2)).toEqual([
    'The product was added to your shopping list',
    'Undo',
  ]);
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000);
  await actionToast.mock.calls[0][2]();
  now.mockRestore();
  expect(ageOfLast(DELETE_SHOPPING_LIST_ITEMS_MUTATION)).toBeGreaterThanOrEqual(5);
  expect(remove).toHaveBeenCalledWith(expect.objectContaining({ itemIds: ['12'] }));
  expect(toast).toHaveBeenCalledWith('The product was deleted from your shopping list');
});

test('a failure shows a message', async () => {
  const message = 'The product is already in your shopping list';
  add.mockResolvedValueOnce({ addProductsToShoppingList: { success: false, message } });
  await row.onAddToShoppingList('100');
  expect(toast).toHaveBeenLastCalledWith(message);

  add.mockResolvedValueOnce({ addProductsToShoppingList: { success: false } });
  await row.onAddToShoppingList('300');
  expect(toast).toHaveBeenLastCalledWith('Could not add the product. Please, try again later.');
});
