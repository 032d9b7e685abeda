import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { renderWithStore } from '../../components/common/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { knownPurchase } from '../testing';
import { ProductListContainerPure } from './ProductListContainer';

type Props = ComponentProps<typeof ProductListContainerPure>;

const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const showNetworkErrorToast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();

const milk = { id: '5', productName: 'Milk', largeImageFile: 'milk.png' };

async function renderList() {
  let answer = { resolve: (_: object) => {}, reject: (_: Error) => {} };
  const props = {
    submittedSearchTerm: 'milk',
    activeProductCategoryFilters: [],
    allProducts: { edges: [{ node: milk }], pageInfo: { hasNextPage: false } },
    readPurchasesOfProducts: jest.fn(async (): Promise<object[]> => []),
    createPurchase: jest.fn(
      () =>
        new Promise<object>((resolve, reject) => {
          answer = { resolve, reject };
        }),
    ),
    updatePurchase: jest.fn(async () => ({})),
  };
  await renderWithStore(<ProductListContainerPure {...(props as unknown as Props)} />);
  await fireEvent.press(await screen.findByLabelText('Add Milk'));
  expect(screen.getByText('REMOVE')).toBeOnTheScreen();
  return { ...props, answer };
}

test('the quantity chosen before the purchase existed is the one that is kept', async () => {
  const { answer, updatePurchase } = await renderList();
  await fireEvent.press(screen.getByLabelText('More'));
  await fireEvent.press(screen.getByLabelText('More'));
  const purchase = { id: '77', status: 'IN_STOCK', availableQuantity: 1, product: milk };
  await act(async () => answer.resolve({ data: { createPurchase: { purchase } } }));
  await act(settled);
  expect(updatePurchase.mock.calls).toEqual([
    [expect.objectContaining({ purchaseId: '77', availableQuantityFloat: 3 })],
  ]);
});

test('a product that a housemate has added meanwhile shows how much there is', async () => {
  const { answer, readPurchasesOfProducts } = await renderList();
  const purchase = { id: '78', status: 'IN_STOCK', availableQuantity: 4, product: milk };
  readPurchasesOfProducts.mockResolvedValue([purchase]);
  const message = 'The product is already in your pantry';
  await act(async () => answer.resolve({ data: { createPurchase: { purchase: null, message } } }));
  await act(settled);
  expect(screen.getAllByText('4')).not.toHaveLength(0);
  expect(screen.queryByLabelText('Add Milk')).toBeNull();
});

test('what was just removed is not bought anew, but stays', async () => {
  const { answer, createPurchase } = await renderList();
  const purchase = { ...knownPurchase('79'), product: milk };
  await act(async () => answer.resolve({ data: { createPurchase: { purchase } } }));
  await fireEvent.press(screen.getByText('REMOVE'));
  await fireEvent.press(await screen.findByLabelText('Add Milk'));
  await screen.findByText('REMOVE');
  expect(createPurchase).toHaveBeenCalledTimes(1);
});

type Answer = Awaited<ReturnType<typeof renderList>>['answer'];

test.each([
  [
    'refused',
    ({ resolve }: Answer) =>
      resolve({ data: { createPurchase: { purchase: null, message: 'Already there' } } }),
    () => expect(showToast).toHaveBeenCalledWith('Already there'),
  ],
  [
    'lost',
    ({ reject }: Answer) => reject(new Error('Network request failed')),
    () => expect(showNetworkErrorToast).toHaveBeenCalled(),
  ],
])('a product whose purchase was %s can be added again', async (_, settle, expectToast) => {
  const { answer } = await renderList();
  await act(async () => settle(answer));
  expectToast();
  expect(screen.getByLabelText('Add Milk')).toBeOnTheScreen();
  expect(screen.queryByText('REMOVE')).toBeNull();
});
