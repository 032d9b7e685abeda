import { ApolloProvider } from '@apollo/client/react';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { pass } from '../../components/testing';
import { client } from '../../core/graphql/client';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  ADD_PRODUCTS_TO_SHOPPING_LIST_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../catalog/shoppingListChangesCatalog';
import { setList } from '../testing';
import { ShoppingListProductQuantityButtons } from './ShoppingListProductQuantityButtons';

jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
jest.spyOn(ToastService, 'showToast').mockReturnValue();
jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
const update = answerTo(UPDATE_SHOPPING_LIST_ITEMS_MUTATION, {
  updateShoppingListItems: { success: true },
});
const remove = answerTo(DELETE_SHOPPING_LIST_ITEMS_MUTATION);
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
  const { rerender } = await render(buttons({ productId: '100', optimistic: true }));
  await press('Add to shopping list');
  await press('More');
  await pass(800);
  expect(update).not.toHaveBeenCalled();

  await rerender(buttons({ productId: '100', optimistic: true, item: { id: '7', quantity: 1 } }));
  await pass(800);
  expect(update.mock.calls).toEqual([[{ itemIds: ['7'], quantity: 2 }]]);
});

test('a refused change isn’t shown as done', async () => {
  add.mockResolvedValueOnce({ addProductsToShoppingList: { success: false } });
  const { rerender } = await render(buttons({ productId: '100', optimistic: true }));
  await press('Add to shopping list');
  expect(screen.getByLabelText('Add to shopping list')).toBeTruthy();

  update.mockRejectedValueOnce(OFFLINE);
  await rerender(buttons({ item: { id: '7', quantity: 3 } }));
  await press('More');
  expect(screen.getByText('4')).toBeTruthy();
  await pass(800);
  expect(screen.getByText('3')).toBeTruthy();
});

test('the parent can cancel a removal', async () => {
  const onRemove = jest.fn();
  await render(buttons({ item: { id: '7', quantity: 1 }, onRemove }));
  await press('Remove');
  await act(onRemove.mock.calls[0][0]);
  await pass(5000);
  expect(remove).not.toHaveBeenCalled();
});
