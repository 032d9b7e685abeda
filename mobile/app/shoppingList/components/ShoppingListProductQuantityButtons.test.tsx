import { ApolloProvider } from '@apollo/client/react';
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { pass } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { ToastService } from '../../core/toast/toastService';
import { SHOPPING_LIST_QUERY } from '../catalog/shoppingListCatalog';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../catalog/shoppingListChangesCatalog';
import { setList } from '../testing';
import { ShoppingListProductQuantityButtons } from './ShoppingListProductQuantityButtons';

jest.spyOn(ToastService, 'showToast').mockReturnValue();
jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const update = answerTo(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, {
  updateShoppingListItems: { success: true },
});
const add = answerTo(ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION);

const buttons = (props: ComponentProps<typeof ShoppingListProductQuantityButtons>) => (
  <ApolloProvider client={client}>
    <ShoppingListProductQuantityButtons {...props} />
  </ApolloProvider>
);
const press = (name: string) => fireEvent.press(screen.getByLabelText(name));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  setList();
});
afterEach(() => {
  jest.useRealTimers();
});

test('a quantity that is chosen before the item was saved is sent afterwards', async () => {
  add.mockResolvedValueOnce({ addProductsToShoppingList: { success: true } });
  const { rerender } = await render(buttons({ productId: '100' }));
  await press('Add to shopping list');
  await press('More');
  await pass(800);
  expect(update).not.toHaveBeenCalled();

  await rerender(buttons({ productId: '100', item: { id: '7', quantity: 1 } }));
  await pass(800);
  expect(update.mock.calls).toMatchObject([[{ itemIds: ['7'], quantity: 2, shownQuantity: 1 }]]);
});

test('four that were on the list stay four for somebody who adds the product before the list has arrived', async () => {
  await client.clearStore();
  const { promise, resolve } = Promise.withResolvers<void>();
  answerTo(SHOPPING_LIST_QUERY).mockImplementation(async () => {
    await promise;
    return { shoppingList: {} };
  });
  const message = 'The product is already in your shopping list';
  add.mockResolvedValueOnce({ addProductsToShoppingList: { success: true, message } });
  const { rerender } = await render(buttons({ productId: '100' }));
  await press('Add to shopping list');
  await pass(10);
  resolve();
  await rerender(buttons({ productId: '100', item: { id: '7', quantity: 4 } }));
  await pass(800);
  expect(screen.getByText('4')).toBeTruthy();
  expect(update).not.toHaveBeenCalled();
});

test('a refused addition isn’t shown as done', async () => {
  add.mockResolvedValueOnce({ addProductsToShoppingList: { success: false } });
  await render(buttons({ productId: '100' }));
  await press('Add to shopping list');
  await pass(10);
  expect(screen.getByLabelText('Add to shopping list')).toBeTruthy();
});
