import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { ProductItem } from './ProductItem';

const milk = { id: '7', productName: 'Milk' };

const row = (props: Partial<ComponentProps<typeof ProductItem>>) => (
  <ProductItem product={milk} shopping {...props} />
);
const press = (label: string) => fireEvent.press(screen.getByLabelText(label));

test('a press selects the product at once, until the list refuses it', async () => {
  let answer: (hasChanged: boolean) => void = () => {};
  const add = jest.fn(() => new Promise<boolean>(resolve => (answer = resolve)));
  const remove = jest.fn();
  const actions = { addProductToShoppingList: add, removeProductFromShoppingList: remove };
  await render(row(actions));

  await press('Add Milk to shopping list');
  expect(add).toHaveBeenCalledWith('7');
  // The shopping list hasn't been read again, so the id of the item to remove is unknown.
  await press('Remove Milk from shopping list');
  expect(remove).not.toHaveBeenCalled();
  await act(async () => answer(false));
  screen.getByLabelText('Add Milk to shopping list');

  await press('Add Milk to shopping list');
  await act(async () => answer(true));
  await screen.rerender(row({ ...actions, slItemId: '31' }));
  await press('Remove Milk from shopping list');
  expect(remove).toHaveBeenCalledWith('31');
});

test('a product that somebody else has taken off the list can be added again', async () => {
  const add = jest.fn(async () => true);
  await render(row({ addProductToShoppingList: add }));
  await press('Add Milk to shopping list');
  await screen.rerender(row({ addProductToShoppingList: add, slItemId: '31' }));
  await screen.rerender(row({ addProductToShoppingList: add }));
  await press('Add Milk to shopping list');
  expect(add).toHaveBeenCalledTimes(2);
});
