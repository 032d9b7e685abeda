import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { pass } from '../../components/common/testing';
import { ToastService } from '../../core/toast/toastService';
import { ShoppingListProductQuantityButtonsPure } from './ShoppingListProductQuantityButtons';

jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
const updateShoppingListItems = jest.fn();
const deleteShoppingListItems = jest.fn();
const onAddToShoppingList = jest.fn();

type Props = ComponentProps<typeof ShoppingListProductQuantityButtonsPure>;

const buttons = (props: Partial<Props>) => (
  <ShoppingListProductQuantityButtonsPure
    {...({
      updateShoppingListItems,
      deleteShoppingListItems,
      onAddToShoppingList,
    } as never as Props)}
    {...props}
  />
);
const press = (name: string) => fireEvent.press(screen.getByLabelText(name));

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  updateShoppingListItems.mockResolvedValue({
    data: { updateShoppingListItems: { success: true } },
  });
});
afterEach(() => {
  jest.useRealTimers();
});

test('a quantity chosen before the item exists reaches it', async () => {
  onAddToShoppingList.mockResolvedValue(true);
  const { rerender } = await render(buttons({ productId: '100', optimistic: true }));
  await press('Add to shopping list');
  await press('More');
  await pass(800);
  expect(updateShoppingListItems).not.toHaveBeenCalled();

  await rerender(buttons({ productId: '100', optimistic: true, item: { id: '7', quantity: 1 } }));
  await pass(800);
  expect(updateShoppingListItems.mock.calls).toEqual([[{ itemIds: ['7'], quantity: 2 }]]);
});

test('what was refused is not shown as done', async () => {
  onAddToShoppingList.mockResolvedValue(false);
  const { rerender } = await render(buttons({ productId: '100', optimistic: true }));
  await press('Add to shopping list');
  expect(screen.getByLabelText('Add to shopping list')).toBeTruthy();

  updateShoppingListItems.mockRejectedValue(new Error('Network request failed'));
  await rerender(buttons({ item: { id: '7', quantity: 3 } }));
  await press('More');
  expect(screen.getByText('4')).toBeTruthy();
  await pass(800);
  expect(screen.getByText('3')).toBeTruthy();
});

test('a removal can be cancelled by the host', async () => {
  const onRemove = jest.fn();
  await render(buttons({ item: { id: '7', quantity: 1 }, onRemove }));
  await press('Remove');
  await act(onRemove.mock.calls[0][0]);
  await pass(5000);
  expect(deleteShoppingListItems).not.toHaveBeenCalled();
});
