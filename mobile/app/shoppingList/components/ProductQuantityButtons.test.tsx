import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { pass } from '../../components/testing';
import {
  ProductQuantityButtons,
  type ProductQuantityButtonsHandle,
  type ProductQuantityButtonsProps,
} from './ProductQuantityButtons';

const addProductToPlan = jest.fn();
const updatePlanItem = jest.fn();
const removeProductFromPlan = jest.fn();
const addProductToShoppingList = jest.fn(async (): Promise<unknown> => '7');
const removeProductFromShoppingList = jest.fn(async (): Promise<unknown> => true);
const onIncreaseQuantity = jest.fn();
const onDecreaseQuantity = jest.fn();

const buttons = (props: Partial<ProductQuantityButtonsProps>) => (
  <ProductQuantityButtons
    item={{ id: '100' }}
    useQuantities
    {...{ addProductToPlan, updatePlanItem, removeProductFromPlan }}
    {...{ addProductToShoppingList, removeProductFromShoppingList }}
    {...{ onIncreaseQuantity, onDecreaseQuantity }}
    {...props}
  />
);
const press = (name: string) => fireEvent.press(screen.getByLabelText(name));

const additions = () => addProductToPlan.mock.calls.map(([{ quantity }]) => quantity);

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(async () => {
  await pass(10_000);
  jest.useRealTimers();
});

test.each([
  ['below 1 in tenths', { quantity: 1 }, 'Less', '90%', 0.9],
  ['back to a whole one', { quantity: 0.9 }, 'More', '1', 1],
  ['in hundredths as it came', { quantity: 0.47 }, 'More', '57%', 0.57],
  ['never less than a tenth', { quantity: 0.15 }, 'Less', '10%', 0.1],
  ['only whole ones', { quantity: 2, noFloat: true }, 'Less', '1', 1],
])('as a counter: %s', async (_, props, name, shown, told) => {
  await render(buttons({ isAdded: true, ...props }));
  await press(name);
  expect(screen.getByText(shown)).toBeTruthy();
  expect([...onIncreaseQuantity.mock.calls, ...onDecreaseQuantity.mock.calls]).toEqual([[told]]);
});

test('where products can’t be deleted, the quantity stays at its minimum', async () => {
  await render(buttons({ isAdded: true, quantity: 1, noFloat: true, noDelete: true }));
  await press('Less');
  expect(screen.getByText('1')).toBeTruthy();
  expect(onDecreaseQuantity).not.toHaveBeenCalled();
});

test('the parent is told of a decrease first, and can handle it', async () => {
  const ref = createRef<ProductQuantityButtonsHandle>();
  const beforeChange = jest.fn(() => expect(onDecreaseQuantity).not.toHaveBeenCalled());
  await render(buttons({ ref, isAdded: true, quantity: 1 }));
  await act(async () => ref.current?.onDecreaseQuantity(beforeChange));
  expect(beforeChange).toHaveBeenCalledWith(0.9, 1);
  expect(onDecreaseQuantity).toHaveBeenCalledWith(0.9);
});

test('several quick presses add one product to the plan, which shows at once', async () => {
  const { rerender } = await render(buttons({ addingTo: 'PLAN' }));
  await press('Add to plan');
  for (const name of ['More', 'More', 'More']) {
    await pass(2900);
    await press(name);
  }
  expect(additions()).toEqual([]);
  await pass(3000);
  expect(additions()).toEqual([4]);

  // New entries in a plan always start with a quantity of 1.
  const addedItem = { node: { id: '9', quantity: 1 } };
  await rerender(buttons({ addingTo: 'PLAN', isAdded: addedItem, addedItem }));
  expect(updatePlanItem.mock.calls).toEqual([[{ planItemId: '9', quantity: 4 }]]);
});

test.each([
  ['three presses', ['More', 'More'], [3]],
  ['removed again', ['More', 'Less', 'Remove'], []],
])('%s, and the screen is left before the cart has answered', async (_, presses, saved) => {
  const line = { node: { id: '8', quantity: 1 } };
  const { promise: addition, resolve: answer } = Promise.withResolvers<typeof line>();
  const updateCartItem = jest.fn();
  const cart = { addToCart: () => addition, updateCartItem, removeFromCart: jest.fn() };
  const { unmount } = await render(buttons({ addingTo: 'CART', noFloat: true, ...cart }));
  await press('Add to cart');
  await pass(10);
  for (const name of presses) {
    await pass(1000);
    await press(name);
  }
  await unmount();
  answer(line);
  await pass(10);
  expect(updateCartItem.mock.calls).toEqual(saved.map(quantity => [line, quantity, 1]));
});

test('a product that is removed before it was saved is never sent', async () => {
  await render(buttons({ addingTo: 'PLAN', noFloat: true }));
  await press('Add to plan');
  await press('Remove');
  await pass(5000);
  expect(additions()).toEqual([]);
  expect(removeProductFromPlan).toHaveBeenCalledTimes(1);
  expect(screen.getByLabelText('Add to plan')).toBeTruthy();
});

test('with `noOptimisticAdd`, only the parent shows the product as added', async () => {
  await render(buttons({ addingTo: 'PLAN', noOptimisticAdd: true }));
  await press('Add to plan');
  expect(additions()).toEqual([1]);
  expect(screen.getByLabelText('Add to plan')).toBeTruthy();
});

test('ticking removes the product from the list', async () => {
  await render(buttons({ slItemId: '7', useQuantities: false }));
  await press('Remove from shopping list');
  expect(removeProductFromShoppingList).toHaveBeenCalledWith('7');
});
